import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp, NativeStackScreenProps } from '@react-navigation/native-stack';

export type AuthRoutes = {
  Login: undefined;
  ForgotPassword: undefined;
  /** The form for a new password. The token stands in the link of a mail, or is a temporary password, and is good for one. */
  ResetPassword: { token?: string; temporary?: 'yes' } | undefined;
};

export type AuthScreenProps<Name extends keyof AuthRoutes> = NativeStackScreenProps<AuthRoutes, Name>;

export const useAuthNavigation = () => useNavigation<NativeStackNavigationProp<AuthRoutes>>();
