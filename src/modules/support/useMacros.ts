import { apiClient } from '@/api/client';
import { useLoaded } from '@/ui/loading/useLoaded';

export const useMacros = () => useLoaded(['support', 'macros'], apiClient.listSupportMacros, 'Failed to load macros');
