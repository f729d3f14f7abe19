/*
 * Asks the player questions and writes sizes, speeds and errors as text for the other steps of an
 * update. The dialogs answer by callback; ShowAlert turns that into something to await by looking
 * at a local variable once a frame. MayRepair and HasComeToCarrier keep their state in fields, so
 * their answers depend on earlier calls.
 */
using System.Globalization;
using DAraz;
using Orvex.SDK;
using VeltEngine;

namespace Halvor.Plugins.HotUpdate;

partial class HotUpdatePlugin
{
    /// <summary>
    /// As floats they keep the fraction when a whole number of bytes is divided: 1536 / KB is 1.5.
    /// </summary>
    const float KB = 1024, BigMB = KB * KB, GB = BigMB * KB;

    static async VeltTask ShowAlert(string title, string content, string btnText)
    {
        var isRead = false;
        UpdaterUI.ShowConfirmBox(title, content, btnText, () =>
        {
            UpdaterUI.CloseDialog();
            isRead = true;
        });
        while (!isRead)
            await VeltTask.NextFrame();
    }

    static async VeltTask<bool> ShowAlert(string title, string content, string yesBtnText, string noBtnText)
    {
        // Null means that no button has been pressed yet, which keeps waiting apart from a No.
        bool? answer = null;
        UpdaterUI.ShowYesNoBox(title, content, yesBtnText, noBtnText, () => Close(true), () => Close(false));
        while (answer == null)
            await VeltTask.NextFrame();
        return answer.Value;

        void Close(bool isYes)
        {
            UpdaterUI.CloseDialog();
            answer = isYes;
        }
    }

    static VeltTask ShowError(uint code) => ShowAlert(Language.GetText("ERROR_TITLE"), ErrorText(code), Language.GetText("CONFIRM_BTN"));

    /// <summary>Asks once in a run.</summary>
    async VeltTask<bool> MayRepair() => _isFixAlerted = _isFixAlerted
        || await ShowAlert(Language.GetText("ERROR_TITLE"), Language.GetText("DOWNLOAD_FIX_RES_MSG"), Language.GetText("YES_BTN"), Language.GetText("NO_BTN"));

    static VeltTask<bool> MayUseCarrier() =>
        ShowAlert(Language.GetText("TIPS_TITLE"), Language.GetText("CARRIER_NETWORK_DOWNLOAD"), Language.GetText("CONTINUE_BTN"), Language.GetText("NO_BTN"));

    /// <summary>Players pay for what comes that way.</summary>
    bool HasComeToCarrier()
    {
        // The comparison has to come before the field is overwritten. A change to the carrier's
        // network is told once; the next call gives false until the network has changed again.
        var isNew = _currentNet != Application.InternetReachability;
        _currentNet = Application.InternetReachability;
        return isNew && _currentNet == NetworkReachability.ReachableViaCarrierDataNetwork;
    }

    /// <summary>Until the player has made room. Some devices do not tell how much there is.</summary>
    static async VeltTask AwaitStorage(ulong required, string step)
    {
        // A negative number means unknown and ends the wait. Otherwise the space is measured anew
        // after each press of the button, and only enough room leads out of the loop.
        while (ZDevices.GetAvailableStorageSpace() is var free and >= 0 && (ulong)free < required)
        {
            ZDebug.LogProduct($"[HotUpdate]{step} - availableStorage:{free} actualRequired:{required}");
            await ShowAlert(Language.GetText("ERROR_TITLE"), Language.GetText("DOWNLOAD_ERROR_STORAGE_SPACE_NOT_ENOUGH"), Language.GetText("RETRY_BTN"));
        }
    }

    static void ShowCheck(float progress) => UpdaterUI.ShowProgressBar(true, Language.GetText("VS_Filelist_Check"), progress, "");

    /// <summary>
    /// Dividing by a whole of zero would give no usable number for the bar, so it counts as nothing
    /// done.
    /// </summary>
    static float Share(ulong part, ulong whole) => whole == 0 ? 0 : (float)part / whole;

    /// <summary>
    /// 1536 becomes 1.50KB and 1572864 becomes 1.50MB. A limit belongs to the larger unit: 1048576
    /// is written as 1.00MB.
    /// </summary>
    internal static string SizeText(ulong size) => size switch
    {
        < (ulong)BigMB => Write($"{size / KB:F2}KB"),
        < (ulong)GB => Write($"{size / BigMB:F2}MB"),
        _ => Write($"{size / GB:F2}GB"),
    };

    /// <summary>
    /// The total picks the unit for both numbers, so 524288 of 2097152 reads 0.50MB/2.00MB.
    /// </summary>
    static string PairText(ulong current, ulong total) =>
        total >= (ulong)BigMB ? Write($"{current / BigMB:F2}MB/{total / BigMB:F2}MB") : Write($"{current / KB:F2}KB/{total / KB:F2}KB");

    static string SpeedText(string text, double speed) => speed > BigMB ? Write($"{text} {speed / BigMB:F2}MB/s") : Write($"{text} {speed / KB:F2}KB/s");

    static string ErrorText(uint code) => Fill("DOWNLOAD_ERROR_CODE_MSG", code.ToString(CultureInfo.InvariantCulture));

    /// <summary>Puts the value into the text, or behind it.</summary>
    static string Fill(string key, string value) => Language.GetText(key) is var text && text.Contains("{0}") ? text.Replace("{0}", value) : $"{text} {value}";

    /// <summary>
    /// Taking a FormattableString puts the formatting off until here, where the culture is fixed. A
    /// plain string would already carry the decimal sign of the device's language.
    /// </summary>
    static string Write(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}
