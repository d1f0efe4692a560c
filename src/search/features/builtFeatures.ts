import { isBuilt } from '@/ui/frame/isBuilt';
import { FEATURES } from './features';

/** Those that lead somewhere. */
export const BUILT_FEATURES = FEATURES.filter(({ route }) => isBuilt(route));
