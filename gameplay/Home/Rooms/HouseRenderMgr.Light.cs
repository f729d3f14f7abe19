/*
 * Lights homes: a garden through a loaded environment object, rooms through a lamp colour and
 * strength. The settings arrive in the manager's decoration methods, and EnvId picks the table row
 * they refer to. ChangeEnvTmplet loads that row's object behind a black screen and then calls
 * UpdateEnvParam, which can also be called alone when just the lamp has changed. ForgetEnvironment
 * takes everything back when the manager is cleared.
 */
using DAraz;
using Halvor;
using Halvor.Rendering;
using Halvor.Table;
using VeltEngine;
using ZResource;
using Zproto;

namespace Orvex.ZGame.Home;

// A garden has a time of day of its own, rooms have lamps.
partial class HouseRenderMgr
{
    const int FadeMilliseconds = 500;
    /// <summary>
    /// Divisors that bring whole numbers to fractions: a lamp level of 1500 becomes 1.5, a channel
    /// of 51 becomes 0.2.
    /// </summary>
    const float Thousand = 1000, Channel = 255, Circle = 360, Percent = 100;

    /// <summary>Far from everything: it only brings light.</summary>
    static readonly Vector3 aside = new(-2000, 0, 0);

    Scenode? envGo_;
    /// <summary>
    /// Not null while a load is under way, which is also while the screen is black on its account.
    /// </summary>
    ZCancelSource? cancelSource_;
    HouseEnvMode envMode_;
    /// <summary>
    /// Zero in either means that nothing was chosen, and the table or the defaults decide.
    /// </summary>
    int lampLevel_, dayNightEnvId_;
    (int Hue, int Saturation, int Value) lightColor_;

    /// <summary>
    /// Read once and kept; zero counts as not read yet.
    /// </summary>
    public int HomeDayNightLightDefault => field != 0 ? field : field = Settings.HomeDayNightLightDefault;

    public int HomeEnvironmentLightDefault => field != 0 ? field : field = Settings.HomeEnvironmentLightDefault;

    public Color DefaultCustomColor
    {
        get
        {
            // If the group is missing the colour stays default, and the next call looks again.
            if (field == default && ColorGroupTableBase.Rows.TryGetValue(Settings.HomeEnvironmentColorGroupId, out var group, true))
                field = getDefaultColorByCfg(group);
            return field;
        }
    }

    public int EnvId => dayNightEnvId_ != 0 ? dayNightEnvId_ : isHomeInnerStage() ? HomeEnvironmentLightDefault : HomeDayNightLightDefault;

    static GlobalHome Settings => ZGlobalMgr<GlobalHome>.Instance;

    /// <summary>
    /// Without a row the path is empty, and the load ends before the screen goes black.
    /// </summary>
    public void ChangeEnvTmplet() => asyncLoadEnvTmplet(HomeEnvironmentLightTableBase.Rows.TryGetValue(EnvId, out var row, true) ? row.Tmplet : "").Forget();

    public void UpdateEnvParam()
    {
        // Outdoors no lamp colour may lie over the environment.
        if (!isHomeInnerStage())
        {
            SetEnvironmentColor.ClearEnvColor();
            return;
        }
        if (envMode_ == HouseEnvMode.EnvColor)
        {
            SetEnvironmentColor.SetEnvColor(getRGBColor(lightColor_), getIntensityByServerValue(lampLevel_));
            return;
        }
        // Stands in for whichever column of the row is missing or has the wrong length.
        var (color, intensity) = (Color.White, 1f);
        if (HomeEnvironmentLightTableBase.Rows.TryGetValue(EnvId, out var row, true))
        {
            if (row.Color is { Length: 4 } parts)
                color = new(parts[0] / Channel, parts[1] / Channel, parts[2] / Channel, parts[3] / Channel);
            else
                ZDebug.LogError("HomeEnvironmentLightTable环境光颜色配置错误，id={0}", EnvId);
            if (row.Parameter is { Length: 3 } parameters)
                intensity = parameters[0];
            else
                ZDebug.LogError("HomeEnvironmentLightTable环境光参数配置错误，id={0}", EnvId);
        }
        SetEnvironmentColor.SetEnvColor(color, intensity);
    }

    /// <summary>
    /// Takes the strength as it is, not in thousandths, and stores nothing, so UpdateEnvParam
    /// brings the saved light back.
    /// </summary>
    public void PreviewLampLightLevel(float level) => SetEnvironmentColor.SetEnvColor(getRGBColor(lightColor_), level);

    /// <summary>
    /// Three zeros give black here, whereas a stored colour of zeros means the default one.
    /// </summary>
    public void PreviewLampLightColor(int h, int s, int v) => SetEnvironmentColor.SetEnvColor(getRGBColor(h, s, v), getIntensityByServerValue(lampLevel_));

    /// <summary>Behind a black screen, which the newest load takes away however it ends.</summary>
    async VeltTask asyncLoadEnvTmplet(string envTmpletPath)
    {
        if (string.IsNullOrEmpty(envTmpletPath))
            return;
        ZCancelSource.Return(ref cancelSource_);
        // The local copy lets this load see at the end whether it is still the newest.
        var source = cancelSource_ = ZCancelSource.Rent();
        CallLuaBridge.SetBlackMaskIn(false);
        try
        {
            var token = source.CreateToken();
            await VeltTask.Delay(FadeMilliseconds);
            // The delay doesn't know the token, so a cancellation during it shows only here. The
            // screen stays black for whoever cancelled to clear.
            if (ZCancelSource.IsCanceled(token))
                return;
            // The old object goes only now, when the fade has had its time.
            ZResLoader.Instance.ReleaseInstance(ref envGo_, false, false, true);
            if (await ZResLoader.Instance.CreateInstanceAsync(envTmpletPath, token) is { } go)
            {
                envGo_ = go;
                go.Transform.SetParent(null);
                go.Transform.Position = aside;
                UpdateEnvParam();
                await VeltTask.Delay(FadeMilliseconds);
            }
        }
        catch (ZCancelException)
        {
            return;
        }
        catch (Exception e)
        {
            ZDebug.LogError(e.Message);
        }
        // A newer load may have begun during the last delay or before an error; the black screen
        // is then its own to take away.
        if (cancelSource_ != source)
            return;
        ZCancelSource.Return(ref cancelSource_);
        CallLuaBridge.SetBlackMaskOut();
    }

    void ForgetEnvironment()
    {
        // Asked before the source is returned, as afterwards there is no telling whether a load
        // had darkened the screen.
        if (cancelSource_ != null)
            CallLuaBridge.SetBlackMaskOut();
        ZCancelSource.Return(ref cancelSource_);
        ZResLoader.Instance.ReleaseInstance(ref envGo_, false, false, true);
        // This also runs on leaving scenes that are no home; there the environment colour isn't
        // touched.
        if (envMode_ != default || matIdDict_.Count > 0 || renderComponentDict_.Count > 0)
            SetEnvironmentColor.ClearEnvColor();
        (envMode_, lampLevel_, lightColor_, dayNightEnvId_) = (default, 0, default, 0);
    }

    /// <summary>
    /// No colour becomes three zeros, which getRGBColor turns into the default.
    /// </summary>
    static (int, int, int) ColorOf(HomelandLamplightInfo light) => light.LamplightColor is { } color ? (color.X, color.Y, color.Z) : default;

    /// <summary>
    /// Level 800 gives 0.8; level 0 takes the row's first parameter, or 0 if there is none.
    /// </summary>
    float getIntensityByServerValue(int lampLevel) =>
        lampLevel != 0 ? lampLevel / Thousand : HomeEnvironmentLightTableBase.Rows.TryGetValue(EnvId, out var row, true) && row.Parameter.Length > 0 ? row.Parameter[0] : 0;

    Color getRGBColor((int Hue, int Saturation, int Value) color) => color == default ? DefaultCustomColor : getRGBColor(color.Hue, color.Saturation, color.Value);

    /// <summary>
    /// Hue 180, saturation 50 and value 100 become 0.5, 0.5 and 1.
    /// </summary>
    static Color getRGBColor(int h, int s, int v) => Color.FromHsv(h / Circle, s / Percent, v / Percent);

    static Color getDefaultColorByCfg(ColorGroupTableBase group)
    {
        return getRGBColor(First(group.Hue), First(group.Saturation), First(group.Value));

        // The first number of the first row, or 0 if either is empty.
        static int First(Int32Table values) => values.Length > 0 && values[0].Length > 0 ? values[0][0] : 0;
    }
}
