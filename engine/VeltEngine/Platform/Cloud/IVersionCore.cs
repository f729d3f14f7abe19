using QMRSMobile;

namespace VeltEngine.Platform;

/// <summary>Finds out whether there is a newer program or code, and brings it. It calls back only while it is polled.</summary>
public interface IVersionCore
{
    uint LastError { get; }

    /// <summary>False for a configuration that it cannot read.</summary>
    bool Init(VersionCallBacks tell, string configuration);

    bool Check();

    /// <summary>To the question that came with a new version.</summary>
    bool Answer(bool goOn);

    void Cancel();
    void Poll();
    void End();
}
