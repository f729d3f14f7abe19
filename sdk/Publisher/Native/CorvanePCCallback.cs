/*
 * Declares what the desktop account dialogs report, from start-up and sign-in to deletion and
 * linked platforms. Members with an empty body are optional for an implementer.
 * CorvaneBridgeDesktop finds the receiver by casting the held CorvaneSDKCallback to this
 * interface, so one object has to implement both.
 */
using Orvex;

namespace COM.Corvane.SDK;

/// <summary>Hears what happens in the account dialogs of desktops.</summary>
public interface CorvanePCCallback
{
    void OnCorvanePCInitSuccess();
    void OnCorvanePCEmailRegisterSuccess(string email) { }
    void OnCorvanePCBindCorvaneAccountSuccess(string email) { }
    void OnCorvanePCLoginSuccess(CorvaneUserModel userModel);
    void OnCorvanePCUserChanged(CorvaneUserModel userModel) { }
    void OnCorvanePCLoginFail(int code, string? msg);
    void OnCorvanePCLogoutSuccess();
    void OnCorvanePCAccountDeleteSuccess() { }
    void OnCorvanePCBindThirdPlatformSuccess(CorvaneBindType bindType) { }
    void OnCorvanePCUnBindThirdPlatformSuccess(CorvaneBindType unBindType) { }
    void OnCorvanePCUserVipType(int userVipType, string msg) { }
}
