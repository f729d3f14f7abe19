namespace Nimbra.Porpex;

/// <summary>Runs one update after the other.</summary>
public interface PorpexMgrInterface
{
    bool InitUpdateMgr(UpdateInitInfo updateInfo, bool needFirstExtract, StringInitType strType);
    bool UninitUpdateMgr();
    bool StartUpdateService();

    /// <summary>Goes on where the player had to decide, or tries again after an error.</summary>
    bool Continue();

    bool StopUpdateService();

    /// <summary>Once a frame.</summary>
    void DriveUpdateService();

    /// <summary>Bytes in a second.</summary>
    uint GetCurrentDownSpeed();
}
