/*
 * Posts an event and hands it the file of the line to speak, built from language_ and the line's
 * name. The caller's action travels with the post as a plain object, and the static callbacks turn
 * it back into a delegate. A new language counts for new lines at once, but the voice banks in
 * bankVoKeys_ are exchanged a frame later.
 */
using Sonvex;
using VeltEngine;

namespace Orvex.ZAdare;

// Spoken lines, each a file of its own in the folder of the language.
partial class ZAdareMgr
{
    const uint Vorbis = 4;

    static readonly uint externalSource_ = SoundEngine.GetId("External_Source");
    static string callbackVoice_ = "";
    static int _callbackCount;

    string language_ = "Chinese";

    /// <param name="eventName">The line's file.</param>
    /// <param name="externalName">The event that plays it.</param>
    public uint PlayExternalVoice(string? eventName, string externalName, uint callbackType, Action<CallbackType, CallbackInfo>? callbackAction, Scenode? gameObj = null)
    {
        if (string.IsNullOrEmpty(eventName))
            return 0;
        if (callbackAction != null)
        {
            // A line named three times in a row gives 0, 1, 2; another name in between starts
            // again at 0.
            _callbackCount = eventName == callbackVoice_ ? _callbackCount + 1 : 0;
            callbackVoice_ = eventName;
        }
        return SoundEngine.Post(externalName, gameObj ? gameObj : listenerHost, callbackType, CallbackWithInfo, callbackAction,
            [new() { Cookie = externalSource_, File = $"{language_}/{eventName}.wem", Codec = Vorbis }]);
    }

    public uint PlayExternalVoiceWithEndCallback(string? eventName, string externalName, Action<CallbackType, CallbackInfo>? callbackAction) =>
        PlayExternalVoice(eventName, externalName, (uint)CallbackType.EndOfEvent, callbackAction);

    /// <summary>Loads the voices of another language in place of the present ones.</summary>
    public void SetLanguage(string langName) => ChangeLanguage(langName).Forget();

    async VeltTask ChangeLanguage(string langName)
    {
        language_ = langName;
        // The wait lets quick changes collapse: of two different languages set in one frame, only
        // the second gets past the check below.
        await VeltTask.NextFrame();
        // Changed again meanwhile.
        if (language_ != langName)
            return;
        bankVoKeys_.ForEach(BankManager.Unload);
        if (langName.Length > 0)
            SoundEngine.Language = langName;
        foreach (var bank in bankVoKeys_)
            BankManager.Load(bank);
    }

    static void CallbackWithInfo(object? method, CallbackType inType, CallbackInfo inInfo) => (method as Action<CallbackType, CallbackInfo>)?.Invoke(inType, inInfo);

    static void CallbackSimple(object? method, CallbackType inType, CallbackInfo inInfo)
    {
        // At 1 or more, an end only lowers the count and its action is not called; at 0 the action
        // runs and the name is forgotten.
        if (_callbackCount >= 1)
        {
            _callbackCount--;
            return;
        }
        (method as Action)?.Invoke();
        callbackVoice_ = "";
    }
}
