package app.vorlo.phone

import android.content.Context
import android.content.Intent
import android.content.pm.ShortcutInfo
import android.content.pm.ShortcutManager
import android.graphics.drawable.Icon
import android.net.Uri
import android.os.Build
import androidx.annotation.RequiresApi
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** Lists entries where the phone looks for apps: in its search, and at a long press on the app's icon. */
class VorloLauncherSearch : Module() {
  private val context: Context
    get() = appContext.reactContext ?: throw Exceptions.ReactContextLost()

  override fun definition() = ModuleDefinition {
    Name("VorloLauncherSearch")

    AsyncFunction("index") { entries: List<Map<String, Any?>> ->
      if (hasShortcuts()) setShortcuts(entries)
    }

    AsyncFunction<Unit>("clear") {
      if (hasShortcuts()) shortcutManager().removeAllDynamicShortcuts()
    }
  }

  private fun hasShortcuts() = Build.VERSION.SDK_INT >= Build.VERSION_CODES.N_MR1

  @RequiresApi(Build.VERSION_CODES.N_MR1)
  private fun shortcutManager(): ShortcutManager = context.getSystemService(ShortcutManager::class.java)

  @RequiresApi(Build.VERSION_CODES.N_MR1)
  private fun setShortcuts(entries: List<Map<String, Any?>>) {
    val manager = shortcutManager()
    // One more than the phone takes, and it refuses them all.
    val taken = entries.take(manager.maxShortcutCountPerActivity)
    manager.dynamicShortcuts = taken.mapIndexed { rank, entry -> shortcut(entry, rank) }
  }

  @RequiresApi(Build.VERSION_CODES.N_MR1)
  private fun shortcut(entry: Map<String, Any?>, rank: Int): ShortcutInfo {
    // Other apps may claim our links as well.
    val intent = Intent(Intent.ACTION_VIEW, Uri.parse(entry["url"] as String)).setPackage(context.packageName)
    return ShortcutInfo.Builder(context, entry["id"] as String)
      .setShortLabel(entry["title"] as String)
      .setLongLabel(entry["description"] as String)
      .setIcon(Icon.createWithResource(context, context.applicationInfo.icon))
      .setIntent(intent)
      .setRank(rank)
      .build()
  }
}
