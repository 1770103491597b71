import Capacitor
import UIKit
import WebKit

class SceneDelegate: UIResponder, UIWindowSceneDelegate {
    var window: UIWindow?

    func scene(_ scene: UIScene, willConnectTo session: UISceneSession, options connectionOptions: UIScene.ConnectionOptions) {
        guard let windowScene = scene as? UIWindowScene else { return }

        window = UIWindow(windowScene: windowScene)
        window?.rootViewController = ClientViewController()
        window?.makeKeyAndVisible()

        SceneDelegateProxy.shared.scene(scene, willConnectTo: session, options: connectionOptions)
    }

    func scene(_ scene: UIScene, openURLContexts URLContexts: Set<UIOpenURLContext>) {
        SceneDelegateProxy.shared.scene(scene, openURLContexts: URLContexts)
    }

    func scene(_ scene: UIScene, continue userActivity: NSUserActivity) {
        SceneDelegateProxy.shared.scene(scene, continue: userActivity)
    }
}

/// Shows the client. The toolkit carries out what any frame asks of the phone, and pastes the words of the frame into a
/// script of the client. Here only the client itself is heard, as on Android.
class ClientViewController: CAPBridgeViewController {
    override func capacitorDidLoad() {
        let channel = "bridge"
        let messages = webView?.configuration.userContentController
        messages?.removeScriptMessageHandler(forName: channel)
        messages?.add(MainFrameOnly((bridge as? CapacitorBridge)?.webViewDelegationHandler), name: channel)
    }
}

/// An object of its own: the web view keeps it alive, and would keep the view controller.
private class MainFrameOnly: NSObject, WKScriptMessageHandler {
    private weak var toolkit: WebViewDelegationHandler?

    init(_ toolkit: WebViewDelegationHandler?) {
        self.toolkit = toolkit
    }

    func userContentController(_ userContentController: WKUserContentController, didReceive message: WKScriptMessage) {
        guard message.frameInfo.isMainFrame else { return }
        toolkit?.userContentController(userContentController, didReceive: message)
    }
}
