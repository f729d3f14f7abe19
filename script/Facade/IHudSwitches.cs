namespace Orvex.ZGame;

/// <summary>What is shown above actors.</summary>
public interface IHudSwitches
{
    /// <summary>Nothing is shown while any source has switched it off.</summary>
    void SetHudSwitch(bool flag, EHudAvailableSource mask);

    /// <summary>Reads the player's settings again.</summary>
    void RefreshLoadHudSetting(bool isInit);

    void SetNumberIsClose(bool isClose);
    void SetNumberIsSimple(bool isSimple);

    /// <summary>The view for developers.</summary>
    bool IsGmRenderEnabled { get; set; }
}
