using COM.Corvane.SDK;
using Halvor.Plugins.Report;

namespace Halvor.Plugins;

// What it does not ask for goes nowhere.
partial class CorvanePlugin
{
    string? _roldID, _roldName, _roldLevel, _areaID;

    public void AgreePrivacyAgreement() { }
    public void LoadSceneBegin(int id, string name) { }
    public void LoadSceneComplete() { }
    public void SceneFinised() { }
    public void ReportNetLatency(int lag) { }
    public void ReportGraphicQuality(int qualityLevel, int targetFrame) { }

    public void ReportEvent(Event e)
    {
        CorvaneSDK.trackEventPlatform(CorvaneEventPlatform.Appsflyer, e.ToString(), null);
        CorvaneSDK.trackEventPlatform(CorvaneEventPlatform.ThinkingData, e.ToString(), null);
    }

    public void ReportEvent(string eventName)
    {
        if (string.IsNullOrEmpty(eventName))
            return;
        CorvaneSDK.trackEventPlatform(CorvaneEventPlatform.Appsflyer, eventName, null);
        CorvaneSDK.trackEventPlatform(CorvaneEventPlatform.Firebase, eventName, null);
    }

    /// <summary>Four keys together say which character plays.</summary>
    public void SetInfo(string key, string value)
    {
        switch (key)
        {
            case "RoleID": _roldID = value; break;
            case "RoleName": _roldName = value; break;
            case "RoleLevel": _roldLevel = value; break;
            case "ServerID": _areaID = value; break;
        }
        if (_currentAccount != null && _roldID != null && _roldName != null && _roldLevel != null && _areaID != null)
            CorvaneSDK.SyncRoleInfo(_currentAccount.OpenID, _areaID, "MainServer", _roldID, _roldName, _roldLevel);
    }

    public void ReportError(string msg, Exception exception) =>
        CorvaneSDK.UploadErrorToFirebase(-1, $"msg:{msg} exception.Message:{exception.Message} exception.StackTrace:{exception.StackTrace}");

    public void ReportError(string title, string message, string stackTrace) =>
        CorvaneSDK.UploadErrorToFirebase(-1, $"title:{title} message:{message} stackTrace:{stackTrace}");

    public void ReportError(string name, string message, bool callStack, string[] logs) =>
        CorvaneSDK.UploadErrorToFirebase(-1, $"name:{name} message:{message} callStack:{callStack}  logs:{string.Join('\n', logs)}");

    /// <summary>The next account has characters of its own.</summary>
    void ForgetRole() => _roldID = _roldName = _roldLevel = _areaID = null;
}
