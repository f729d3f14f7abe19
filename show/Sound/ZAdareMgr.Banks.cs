/*
 * Counts the users of each bank loaded on demand in bankRefCount_, so that the first user loads it
 * and later ones only raise the count. Giving it back lowers the count; at 0 the entry waits for
 * UnloadIdleBanks, which Update calls, unless the last release was an immediate one.
 * HandleSceneAudioBank uses the same pair of calls for a scene's banks. Each LoadDynamicBank
 * therefore needs its own UnLoadDynamicBank.
 */
using Halvor;
using Halvor.Table;
using Orvex.Util;
using Sonvex;

namespace Orvex.ZAdare;

// Banks that come and go with scenes and bodies. One that nobody needs any more stays for a while.
partial class ZAdareMgr
{
    readonly Dictionary<string, (double ReleasedAt, int Count)> bankRefCount_ = [];
    readonly List<string> bankKeys_ = [], bankVoKeys_ = [];
    readonly float bankCacheTime_ = 60;
    int sceneIdCache_;

    /// <param name="callback">Hears of a load that this call begins.</param>
    public void LoadDynamicBank(string bankName, bool asyncLoad, CallbackManager.BankCallback? callback)
    {
        if (bankName.EndsWith("_vo", StringComparison.Ordinal))
            RememberVoices(bankName);
        if (!bankRefCount_.TryGetValue(bankName, out var users))
        {
            if (asyncLoad)
                BankManager.LoadAsync(bankName, callback ?? (static (_, _, _) => { }));
            else
                BankManager.Load(bankName);
        }
        // A new entry starts from the default (0, 0) and gets Count 1. A bank waiting at 0 is
        // still loaded and returns to 1 without another load.
        bankRefCount_[bankName] = users with { Count = users.Count + 1 };
    }

    public void UnLoadDynamicBank(string bankName, bool immediately)
    {
        if (!bankRefCount_.TryGetValue(bankName, out var users) || users.Count == 0)
            return;
        bankRefCount_[bankName] = (ZTimeUtils.FrameTime, users.Count - 1);
        // This still sees the old count: 1 means the last user has gone, while with 2 the bank
        // stays for the other.
        if (immediately && users.Count == 1)
            UnloadBank(bankName);
    }

    /// <summary>Ends all sounds and exchanges the old scene's banks for the new one's.</summary>
    public void HandleSceneAudioBank(int sceneId)
    {
        SetCombatState(false);
        SoundEngine.StopAll();
        ForgetMusic();
        // The old banks go first: one that both scenes name and nobody else holds is unloaded and
        // loaded again.
        foreach (var bank in BanksOf(sceneIdCache_))
            UnLoadDynamicBank(bank, true);
        foreach (var bank in BanksOf(sceneId))
            LoadDynamicBank(bank, false, null);
        sceneIdCache_ = sceneId;
    }

    static StringArray BanksOf(int sceneId) => sceneId != 0 && SceneTableBase.Rows.TryGetValue(sceneId, out var scene) ? scene.AudioBank : StringArray.Empty;

    void RememberVoices(string bank)
    {
        if (!bankVoKeys_.Contains(bank))
            bankVoKeys_.Add(bank);
    }

    void UnloadIdleBanks()
    {
        bankKeys_.Clear();
        // A bank released at 100 goes once FrameTime is past 160; at exactly 160 it stays.
        foreach (var (bank, users) in bankRefCount_)
            if (users.Count == 0 && ZTimeUtils.FrameTime - users.ReleasedAt > bankCacheTime_)
                bankKeys_.Add(bank);
        foreach (var bank in bankKeys_)
            UnloadBank(bank);
    }

    void UnloadAllBanks()
    {
        foreach (var bank in bankRefCount_.Keys)
            BankManager.Unload(bank);
        bankRefCount_.Clear();
        bankVoKeys_.Clear();
    }

    void UnloadBank(string bank)
    {
        BankManager.Unload(bank);
        bankRefCount_.Remove(bank);
        bankVoKeys_.Remove(bank);
    }
}
