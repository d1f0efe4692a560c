import brands from '@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/FontAwesome6_Brands.ttf';
import material from '@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/MaterialIcons.ttf';

/**
 * Under the names by which the icon sets call them. The sets themselves hold large tables, which
 * come with the screens that draw from them.
 */
export const ICON_FONT_FILES = { material, 'FontAwesome6Brands-Regular': brands };
