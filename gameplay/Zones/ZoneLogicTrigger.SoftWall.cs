/*
 * Limits how long the player may stay in a soft wall, and shows it by a countdown and a red rim.
 * EnterSoftWall notes the time, StayInSoftWall has to be called again and again while he is
 * inside, and LeaveSoftWall takes back rim, frozen weather and tip. When the time is up,
 * StayInSoftWall asks the world service to teleport him and calls Leave. The flag
 * isEnterSoftAirWall_ ties these steps together.
 */
using Halvor;
using Halvor.Rendering;
using Halvor.Table;
using Orvex.Util;
using Quilmet.ZRpc;
using VeltEngine;
using VeltEngine.Lua;
using Zservice;

namespace Orvex.ZGame;

// A wall that lets the player through, for some seconds.
partial class ZoneLogicTrigger
{
    const int Countdown = 100005, CountdownAtHome = 110005;
    const float TotalStrength = 0.55f, HorizontalStrength = 0.1f, VerticalStrength = 0.1f;

    /// <summary>The share of the way that the rim goes in a thirtieth of a second.</summary>
    const float RimSpeed = 0.033f, RimFrames = 30;

    static readonly Color rim = new(1, 0, 0, 1);

    bool isEnterSoftAirWall_;
    double enterSoftAirWallTimeFlag_;
    int lastTipSecondCache = -1;

    /// <summary>The tip that counts down, until it is taken away; 0 for none.</summary>
    int shownTip;

    public bool IsSoftAirWall { get; set; }

    /// <summary>Metres before the wall in which the rim of the picture reddens.</summary>
    public float SoftWallThickness { get; set; } = 5;

    /// <summary>Seconds.</summary>
    public static float SoftAirWallMaxStayTime => ZGlobalMgr<Global>.Instance.SoftAirWallMaxStayTime;

    void EnterSoftWall()
    {
        FarshoreEnvInterface.instance?.ScreenRimSwitch(true);
        FarshoreEnvInterface.instance?.FrozenWeatherTime(true, this);
        (isEnterSoftAirWall_, enterSoftAirWallTimeFlag_, lastTipSecondCache) = (true, ZTimeUtils.FrameTime, -1);
    }

    void LeaveSoftWall()
    {
        // A leave without an enter, or a second one, must not switch the environment back again.
        if (!isEnterSoftAirWall_)
            return;
        isEnterSoftAirWall_ = false;
        FarshoreEnvInterface.instance?.ScreenRimSwitch(false);
        FarshoreEnvInterface.instance?.FrozenWeatherTime(false, this);
        // Its rim has taken the place of the sky's tint.
        FarshoreEnvInterface.instance?.EnvWeather?.Refresh();
        if (shownTip != 0)
            ShowCountdown(false, shownTip, 0);
        shownTip = 0;
    }

    void StayInSoftWall()
    {
        if (!isEnterSoftAirWall_ || ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        var left = SoftAirWallMaxStayTime - (float)(ZTimeUtils.FrameTime - enterSoftAirWallTimeFlag_);
        if (left <= 0)
        {
            ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true)?.UserDoAction("AutoTeleportToSafeArea");
            Leave();
            return;
        }
        // Rounded up, so the tip is sent once per second: 9.2 left shows 10, and 9.0 shows 9.
        // Since left is above 0 here, the second is at least 1 and differs from the -1 set on
        // entering, so the first call sends too.
        if ((int)MathF.Ceiling(left) is var second && second != lastTipSecondCache)
        {
            lastTipSecondCache = second;
            // The id is remembered because LeaveSoftWall has to close the same tip. A zone without
            // a config gets the home one.
            shownTip = GetZoneConfig() is { } config && (config.DataType & (int)ZoneDataTypeMask.HomeSoftAreaWall) == 0 ? Countdown : CountdownAtHome;
            ShowCountdown(true, shownTip, second);
        }
        var (wall, forward) = pieceInside_ is { } piece ? (piece.Position, piece.Forward) : (Transform.Position, Transform.Forward);
        // Measured along the wall's forward only, so walking beside it changes nothing. With a
        // thickness of 5 the strength is 1 at the wall, 0.6 at 2 metres and 0 from 5 on.
        var distance = MathF.Abs(Vector3.Dot(wall - player.GetLocalAttrVirtualPos(), forward));
        var strength = Mathf.Clamp01((SoftWallThickness - distance) / SoftWallThickness);
        // The last value keeps the fade independent of the frame rate: a frame of 1/30 second
        // gives 0.033, one of 1/60 about 0.0166, and two of those add up to the same way.
        FarshoreEnvInterface.instance?.ChangeScreenRim(
            strength * TotalStrength, strength * HorizontalStrength, strength * VerticalStrength, rim, 1 - MathF.Pow(1 - RimSpeed, Time.DeltaTime * RimFrames));
    }

    static void ShowCountdown(bool isShown, int tip, int seconds)
    {
        if (LuaClient.Instance is not { } client || !client)
            return;
        using var values = LuaClient.GetMainState().NewTable<LuaTable>();
        CallLuaBridge.SendEvent("ON_OPEN_COUNTDOWN_TIPS", isShown, tip, values, seconds);
    }
}
