namespace Halvor.Plugins.Report;

/// <summary>Takes what the publisher wants to know about runs of the program. Capability "Report".</summary>
public interface IReport
{
    /// <summary>Reporting may start.</summary>
    void AgreePrivacyAgreement();

    void LoadSceneBegin(int id, string name);
    void LoadSceneComplete();
    void SceneFinised();
    void ReportNetLatency(int lag);
    void ReportGraphicQuality(int qualityLevel, int targetFrame);
    void ReportEvent(Event e);
    void ReportEvent(string eventName) => ReportEvent(eventName, 0, null);

    /// <summary>How older plugins take an event.</summary>
    void ReportEvent(string eventName, int value, Dictionary<string, string>? parameters) { }

    /// <summary>Goes with all later reports.</summary>
    void SetInfo(string key, string value);

    void ReportError(string msg, Exception exception);
    void ReportError(string title, string message, string stackTrace);
    void ReportError(string name, string message, bool callStack, string[] logs) { }
    string? GetDeviceInfo(string key);
}
