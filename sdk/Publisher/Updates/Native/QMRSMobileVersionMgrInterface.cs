namespace QMRSMobile;

/// <summary>One run of the version core.</summary>
public interface QMRSMobileVersionMgrInterface
{
    /// <summary>Answers what the core has asked.</summary>
    bool MgrSetNextStage(bool goonWork);

    /// <summary>Starts what the configuration describes.</summary>
    bool MgrCheckAppUpdate();

    void MgrCancelUpdate();

    /// <summary>Lets the core call back.</summary>
    bool MgrPoll();
}
