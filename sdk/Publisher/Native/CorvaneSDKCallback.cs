/*
 * Declares one member for each message number that CorvaneVeltCallbackHolder.Dispatch knows. The
 * desktop store sends its results as the same messages, so an implementer handles purchases alike
 * on each system. Members with an empty body are optional.
 */
using Orvex;

namespace COM.Corvane.SDK;

/// <summary>Hears what the publisher's library has to tell, one operation for each kind of message.</summary>
public interface CorvaneSDKCallback
{
    void OnCorvaneSDKInitSuccess();
    void OnCorvaneSDKInitFail(int code, string? msg);
    void OnCorvaneEmailRegisterSuccess(string? email) { }
    void OnCorvaneSDKLoginSuccess(CorvaneUserModel userModel);
    void OnCorvaneSDKLoginFail(int code, string? msg);
    void OnCorvaneSDKLogoutSuccess();
    void OnCorvaneSDKAccountDeleteSuccess() { }
    void OnCorvaneBindCorvaneAccountSuccess(string? email) { }
    /// <summary>
    /// On desktops corvaneOrderId equals cpOrderId, since DesktopStore fills both with the game's
    /// order number.
    /// </summary>
    void OnCorvaneSDKPaymentSuccess(string? productId, string? corvaneOrderId, string? cpOrderId);
    /// <summary>
    /// On desktops code 1 means that the order was cancelled, -1000 that the store gave no answer
    /// and -1001 that no browser opened.
    /// </summary>
    void OnCorvaneSDKPaymentFail(int code, string? msg);
    /// <summary>
    /// The list is null when the message has no productList.
    /// </summary>
    void OnCorvaneSDKQueryProductSuccess(CorvaneProductModel[]? productDetailsList);
    /// <summary>
    /// Also called directly with -1 when a query names no products.
    /// </summary>
    void OnCorvaneSDKQueryProductFail(int code, string? msg);
    void OnCorvaneSDKReceiveNotifyToken(string? token) { }
    void OnCorvaneSDKFetchAppsflyerDeepLinkValueSuccess(string? deepLinkValue) { }
    void OnCorvaneSDKShareResult(CorvaneShareResult shareResult) { }
    void OnCorvaneSDKUserVipType(int userVipType, string? msg) { }
    /// <summary>
    /// The model is null whenever isSuccess is false.
    /// </summary>
    void OnCorvaneSDKSyncRoleInfoResult(bool isSuccess, string? msg, CorvaneDeviceInfoModel? deviceInfoModel) { }
    void OnCorvaneReceiveIDFAString(string? idfaString) { }
    void OnCorvaneSDKGoogleAdLoaded(string? adUnitId, string? creativeId) { }
    void OnCorvaneSDKGoogleAdClicked(string? adUnitId) { }
    void OnCorvaneSDKGoogleAdFinishSuccess(string? adUnitId) { }
    void OnCorvaneCheckBirthdayResult(bool isSuccess, string? msg, bool isBirthdaySet, CorvaneAdultEnum adultEnum) { }
    void OnCorvaneSetBirthdayResult(bool isSuccess, string? msg) { }
    void OnCorvaneBindThirdPlatformSuccess(CorvaneBindType bindType) { }
    void OnCorvaneUnBindThirdPlatformSuccess(CorvaneBindType unBindType) { }
}
