/*
 * Turns scene moments into music, tips, screen effects, choices, camera moves, weather and lamps.
 * The private methods unpack a moment's lists by position and hand the values to a manager or to
 * Lua, while the public ones take plain arguments. Some work is shared: ShowMessage builds a
 * moment so as to go through ShowTip, and the camera moments end in the public camera methods.
 * Nothing is kept here between calls. Some methods check their counts and log or return, while
 * others index directly and let a short list throw.
 */
using System.Globalization;
using DAraz;
using Halvor;
using Halvor.Rendering;
using Orvex.ZAdare;
using VeltEngine;
using VeltEngine.Lua;
using Moment = Zproto.EventData;

namespace Orvex.ZGame;

// Moments that the player sees and hears: music, messages, the screen, the camera, the weather.
partial class ZEventParser
{
    /// <summary>Shows a message by its number; with one value its text names that "str", with more "str1" and so on.</summary>
    public static void ShowMessage(string messageIdOrContent, string[]? optionData)
    {
        // The id goes in as string 0 and the options after it, which is the layout that ShowTip
        // reads. Text that isn't a whole number therefore shows nothing.
        var e = Moment.Rent();
        if (!string.IsNullOrEmpty(messageIdOrContent))
            e.StrParams.Add(messageIdOrContent);
        e.StrParams.AddRange(optionData ?? []);
        ShowTip(e);
        Moment.Return(ref e!);
    }

    public static void CameraInvoke(int state, bool isOpen, int[] ids, bool isForce) => CameraManager.Instance.CameraInvoke(state, isOpen, ids, isForce);

    public static void SwitchCameraTemplate(int[] opens, int[] ids, int state) => CameraManager.Instance.SwitchCameraTemplate(opens, ids, state);

    public static void WeatherCtrlClient(bool enableDayAndNight, int weatherIndex, bool isDefault) =>
        Weather?.TryEnableDayAndNightCross(enableDayAndNight, weatherIndex, isDefault);

    public static void ChangeWeatherByIndex(int weatherIndex) => FarshoreEnvInterface.instance?.CrossToEnvRecordByIndex(weatherIndex);

    public static void ResumeWeatherStateFromSceneAttr() => Weather?.ResumeWeatherStateFromSceneAttr();

    public static void ResumeWeatherStateFromPlayerAttr() => Weather?.ResumeWeatherStateFromPlayerAttr();

    /// <summary>
    /// Null while there is no environment instance or it has no record, in which case the weather
    /// methods do nothing.
    /// </summary>
    static FarshoreEnvRecordCom? Weather => FarshoreEnvInterface.instance?.EnvRecord;

    static void ChangeMusic(Moment e)
    {
        // A moment without strings is the order to stop the music.
        if (e.StrParams.Count > 0)
            ZAdareMgr.Instance.PlayBGM(e.StrParams[0], true);
        else
            ZAdareMgr.Instance.StopBGM();
    }

    static void ShowTip(Moment e)
    {
        // The invariant culture keeps the parse the same on a player's machine with any language;
        // a leading sign is accepted.
        if (e.StrParams.Count == 0 || !int.TryParse(e.StrParams[0], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var id))
            return;
        // The sound is an extra: a missing row or an empty name skips it, and the tip still
        // appears.
        if (MessageTableBase.GetTable(false)?.TryGetValue(id, out var row, false) == true && row.Audio.Length > 0)
            ZAdareMgr.Instance.Play(row.Audio);
        // An empty first value counts as having no values, even when others follow it.
        if (e.StrParams.Count < 2 || e.StrParams[1].Length == 0)
        {
            CallLuaBridge.ShowTips(id);
            return;
        }
        // The table is disposed when the method ends, which is after ShowTips has returned.
        using var values = LuaClient.GetMainState().NewTable<LuaTable>();
        // Counts from 1 because string 0 is the id. Strings 12, Ann give str = Ann; strings 12,
        // Ann, 5 give str1 = Ann and str2 = 5.
        for (var i = 1; i < e.StrParams.Count; i++)
            values.Set(e.StrParams.Count == 2 ? "str" : string.Create(CultureInfo.InvariantCulture, $"str{i}"), e.StrParams[i]);
        CallLuaBridge.ShowTips(id, values);
    }

    static void ShowScreenEffect(Moment e)
    {
        // The first string chooses the kind, the second the effect. Other kinds are logged, but a
        // post_process name other than black_red is passed over silently; for black_red, int 0
        // must be 1 to switch it on.
        if (e.StrParams.Count < 2)
            ZDebug.LogError("需至少设置表现类型和事件内容参数");
        else if (e.StrParams[0] == "anim")
            CameraManager.Instance.PlayScreenEffect(e.StrParams[1]);
        else if (e.StrParams[0] != "post_process")
            ZDebug.LogError("effectType not support: " + e.StrParams[0]);
        else if (e.StrParams[1] == "black_red")
            CameraManager.Instance.UpdateScreenEffect(e.IntParams[0] == 1, 1, 1, default, Color.White, ScreenEffectType.SpeedLine);
    }

    /// <summary>Choices that stand among the things to do here, or go again.</summary>
    static void OfferChoices(Moment e)
    {
        if (e.StrParams.Count == 0)
            return;
        // Other kinds of entry are only logged and offer nothing.
        if (e.StrParams[0] != "option_select")
        {
            ZDebug.LogError($"事件废弃，需要配置成交互模板， entryType={e.StrParams[0]}");
            return;
        }
        // Int 0 holds for all the choices of the moment: 0 removes them, anything else adds them.
        // A choice is removed by the same text with which it was added.
        foreach (var choice in e.StrParams.Skip(1))
            if (e.IntParams[0] != 0)
                ZInteractionMgr.Instance.AddInteractionUIData(0, 0, 0, 0, EInteractionBtnType.EOptionSelect, choice);
            else
                ZInteractionMgr.Instance.DeleteInteractionUIData(0, 0, 0, EInteractionBtnType.EOptionSelect, choice);
    }

    static void SetCamera(Moment e)
    {
        var numbers = e.FloatParams;
        // The fourth number is optional and a fifth is ignored; fewer than three throw.
        if (numbers.Count < 4)
            CameraManager.Instance.SetCameraParam(numbers[0], numbers[1], numbers[2]);
        else
            CameraManager.Instance.SetCameraParam(numbers[0], numbers[1], numbers[2], numbers[3]);
    }

    static void CameraInvoke(Moment e)
    {
        // The result is dropped on purpose: text that doesn't parse leaves state at 0 and the call
        // goes on.
        _ = int.TryParse(e.StrParams[0], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var state);
        // Only the exact lower-case "true" counts, so "True" and "1" mean false.
        CameraInvoke(state, e.StrParams[1] == "true", [.. e.IntParams], e.StrParams[2] == "true");
    }

    /// <summary>
    /// The opens travel as floats and are cut to whole numbers, so 1.9 becomes 1. Without a string
    /// the state is -1; a string that isn't a number throws.
    /// </summary>
    static void SwitchCameraTemplate(Moment e) =>
        SwitchCameraTemplate([.. e.FloatParams.Select(open => (int)open)], [.. e.IntParams], e.StrParams.Count > 0 ? int.Parse(e.StrParams[0], CultureInfo.InvariantCulture) : -1);

    static void SwitchVolumes(Moment e)
    {
        // Stops at the end of the shortest list: three names with two ints and three floats switch
        // two volumes.
        for (var i = 0; i < e.StrParams.Count && i < e.IntParams.Count && i < e.FloatParams.Count; i++)
            VolumeSelector.Switch(e.StrParams[i], e.IntParams[i], e.FloatParams[i]);
    }

    static void ChangeLamps(Moment e)
    {
        if (VeltObject.FindFirst<LightAnimEventMgr>() is not { } lamps)
            return;
        // A name without an int of its own gets false, so names 0 and 1 with the single int 1 give
        // true and false.
        for (var i = 0; i < e.StrParams.Count; i++)
            lamps.PlayLightEffect(e.StrParams[i], i < e.IntParams.Count && e.IntParams[i] != 0);
    }

    static void FadeScreen(Moment e)
    {
        // Anything but 1 fades out; a moment without ints sends nothing.
        if (e.IntParams.Count > 0)
            CallLuaBridge.SendEvent(e.IntParams[0] == 1 ? "BLACK_FADE_IN" : "BLACK_FADE_OUT");
    }

    static void CountDownNextDungeon(Moment e)
    {
        if (e.IntParams.Count > 0)
            CallLuaBridge.SendEvent("WEEKLYHUNTCOUNTDOWNNEXT", e.IntParams[0] == 1);
    }

    static void UpdateBossDBM(Moment e)
    {
        // The whole int list is passed on as it is, with the first long beside it, or 0 if there
        // is none.
        if (e.IntParams.Count > 0)
            ZWorld.Instance.FireWorldEvent(EEventLocalType.DBMDatacChanged, e.IntParams, e.LongParams.Count > 0 ? e.LongParams[0] : 0);
    }
}
