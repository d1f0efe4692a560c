import { useFocusEffect, useRouter } from 'expo-router';

/** Stands in place of a page that shows a person, when nobody is signed in. */
export function ToSignIn() {
  const router = useRouter();
  useFocusEffect(() => {
    // No way back may lead to the pages that somebody had open.
    if (router.canDismiss()) router.dismissAll();
    router.replace('/welcome');
  });
  return null;
}
