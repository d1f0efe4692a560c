/**
 * Imported before all else, for what other modules need while they load: random bytes, and
 * timers that run even when the platform forgets them. Nothing may be sorted above this.
 */
import { installRandomSource } from '@/platform/randomSource';
import { installGlobalSureTimers } from './timers/sureTimers';

installRandomSource();
installGlobalSureTimers();
