package app.vorlo.phone

import android.app.Application
import android.graphics.Rect
import android.os.Build
import androidx.appcompat.app.AppCompatDelegate
import com.facebook.react.modules.network.OkHttpClientProvider
import com.facebook.react.modules.network.ReactCookieJarContainer
import com.facebook.react.uimanager.util.ReactFindViewUtil
import java.util.concurrent.TimeUnit
import okhttp3.Dispatcher
import okhttp3.Interceptor
import okhttp3.RequestBody
import okhttp3.Response
import okio.BufferedSink

/** Has to run before the first window and the first request. */
fun preparePhone(app: Application) {
  // `userInterfaceStyle` comes after the navigation bar has got its colours: a phone in its light
  // mode would draw dark buttons on the dark app.
  AppCompatDelegate.setDefaultNightMode(AppCompatDelegate.MODE_NIGHT_YES)
  setNetwork(app)
  keepEdgeSwipes()
}

private fun setNetwork(app: Application) {
  val client by lazy {
    OkHttpClientProvider.createClientBuilder(app)
      // A connection that has died in a tunnel would be used until the system gives it up.
      .pingInterval(10, TimeUnit.SECONDS)
      .addInterceptor(SendOnce)
      .build()
  }
  OkHttpClientProvider.setOkHttpClientFactory {
    client.newBuilder()
      // Five at a time to one host else, and all in one line with the pictures: an order would stand
      // behind whatever hangs.
      .dispatcher(Dispatcher().apply { maxRequestsPerHost = maxRequests })
      .cookieJar(ReactCookieJarContainer())
      .build()
  }
}

private val REPEATABLE = setOf("info", "exchange")

/**
 * When a kept connection breaks, the client sends what was on its way again, unless that can be read
 * only once. Right for the venue: its "/info" only reads, and what "/exchange" takes is signed with a
 * number that counts once. Nothing else that has a body may arrive twice.
 */
private object SendOnce : Interceptor {
  override fun intercept(chain: Interceptor.Chain): Response {
    val request = chain.request()
    val body = request.body
    if (body == null || request.url.pathSegments.last() in REPEATABLE) return chain.proceed(request)
    val once = object : RequestBody() {
      override fun contentType() = body.contentType()
      override fun contentLength() = body.contentLength()
      override fun writeTo(sink: BufferedSink) = body.writeTo(sink)
      override fun isOneShot() = true
    }
    return chain.proceed(request.newBuilder().method(request.method, once).build())
  }
}

/**
 * A swipe that begins at the edge of the screen is the phone's way back, but where a view keeps it:
 * the sliders, whose thumb begins there. `src/platform/edgeSwipes.ts` gives them their name.
 */
private fun keepEdgeSwipes() {
  if (Build.VERSION.SDK_INT < Build.VERSION_CODES.Q) return
  ReactFindViewUtil.addViewsListener(
    { found, _ ->
      found.addOnLayoutChangeListener { view, _, _, _, _, _, _, _, _ ->
        view.systemGestureExclusionRects = listOf(Rect(0, 0, view.width, view.height))
      }
    },
    setOf("keeps-edge-swipes"),
  )
}
