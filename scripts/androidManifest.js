import { AndroidConfig, withAndroidManifest } from 'expo/config-plugins.js';

/** A permission for these makes them a must, and the store hides the app from devices without one. */
const OPTIONAL = ['android.hardware.camera', 'android.hardware.camera.autofocus', 'android.hardware.microphone'];

/** Android builds the screen anew when one of these changes, unless the app says that it goes on by itself. */
const CHANGES =
  'colorMode|density|fontScale|fontWeightAdjustment|grammaticalGender|layoutDirection|locale|mcc|mnc|navigation|touchscreen';

/** What app.json can't say of the app on Android. */
export default (config) =>
  withAndroidManifest(config, ({ modResults, ...mod }) => {
    const { $: activity } = AndroidConfig.Manifest.getMainActivityOrThrow(modResults);
    activity['android:configChanges'] += `|${CHANGES}`;
    modResults.manifest['uses-feature'] = OPTIONAL.map((name) => ({
      $: { 'android:name': name, 'android:required': 'false' },
    }));
    return { ...mod, modResults };
  });
