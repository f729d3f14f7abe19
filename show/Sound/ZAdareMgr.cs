/*
 * Starts, drives and ends the game's sound. Init picks the voice language and follows its changes;
 * InitAsync gives the listener its component, loads the common banks and applies the volumes and a
 * first state. Update then places the listener on each call and, at intervals, lets unused banks
 * and prepared events go. UnInit stops the sounds before it unloads the counted banks and destroys
 * the pooled emitters.
 */
using DAraz;
using DAraz.Interface;
using Halvor;
using Halvor.Table;
using Orvex.Core;
using Orvex.Util;
using Orvex.Utility.Localization;
using Sonvex;
using VeltEngine;

namespace Orvex.ZAdare;

/// <summary>All that the game lets one hear goes through here: sounds by the names of their events, music, voices and volumes.</summary>
public sealed partial class ZAdareMgr : ZSingleton<ZAdareMgr>, ILifecycle, IInitAsync, IUpdate
{
    const double CheckInterval = 1;

    double lastCheck_;

    public void Init()
    {
        if (GameContext.IsSmallPack)
            SoundEngine.ExternalLoadPath = Path.Combine(Application.PersistentDataPath, "audio");
        LocalizationMgr.Instance.VoiceLanguageChanged += SetLanguage;
        SetLanguage(LocalizationMgr.AudioLanguageNames[LocalizationMgr.CurrentLanguageVoiceTypeIndex]);
    }

    public async VeltTask InitAsync()
    {
        if (!listenerHost.GetComponent<SoundListener>())
            listenerHost.AddComponent<SoundListener>();
        AddToReverbList(listenerHost);
        await VeltTask.NextFrame();
        foreach (var bank in ZGlobalMgr<Global>.Instance.CommonAudioBanks)
        {
            // This load leaves no count in bankRefCount_, so the idle sweep does not see it; voice
            // banks are remembered for a change of language.
            BankManager.Load(bank);
            if (bank.StartsWith("Vo_", StringComparison.Ordinal))
                RememberVoices(bank);
        }
        SetAllVcaTagVolume();
        SetState("FlowPath", "Scene");
    }

    public void Update(float deltaTime)
    {
        PlaceListener();
        if (ZTimeUtils.FrameTime - lastCheck_ <= CheckInterval)
            return;
        lastCheck_ = ZTimeUtils.FrameTime;
        UnloadIdleBanks();
        UnprepareIdle();
    }

    public void UnInit()
    {
        LocalizationMgr.Instance.VoiceLanguageChanged -= SetLanguage;
        // Scene 0 has no banks, so this loads nothing: it stops all sounds and releases the last
        // scene's banks.
        HandleSceneAudioBank(0);
        UnprepareSound();
        UnloadAllBanks();
        SoundEngine.UnregisterAll();
        foreach (var emitter in audioGoPool_)
            VeltObject.Destroy(emitter);
        audioGoPool_.Clear();
        activeGos_.Clear();
    }
}
