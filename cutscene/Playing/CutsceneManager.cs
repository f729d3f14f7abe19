using DAraz;
using DAraz.Interface;
using Orvex.Core;
using Orvex.ZEffect;

namespace Orvex.ZGame.Timeline;

/// <summary>
/// Loads and plays cutscenes for all who want them, and knows what stories hide of the world and which of them the player has seen.
/// </summary>
public sealed partial class CutsceneManager : ZSingleton<CutsceneManager>, ILifecycle, IUpdate, ILateUpdate
{
    readonly Dictionary<int, CutsceneDesc> cutsceneDict_ = [];

    /// <summary>One that is ready, but has to wait for a loading screen to go; 0 for none.</summary>
    int waitingCutsceneId_;

    /// <summary>Everything ends, whatever it has come to: the scene is left.</summary>
    bool isStopAll;

    public event Action<int>? OnCutscenePlay, OnCutsceneStopped;

    public bool HasCutscene => cutsceneDict_.Count > 0;

    public bool InCutscene { get; internal set; }

    /// <summary>One that plays brings cameras of its own.</summary>
    public bool CameraInCutscene { get; private set; }

    /// <summary>-1 when none plays.</summary>
    public int CurrentRunningCutsceneId
    {
        get
        {
            foreach (var cutscene in cutsceneDict_.Values)
                if (cutscene.IsRunning)
                    return cutscene.Id;
            return -1;
        }
    }

    public bool IsRunning(int id) => cutsceneDict_.TryGetValue(id, out var cutscene) && cutscene.IsRunning;

    public bool IsLoadingOrRunning(int id) => cutsceneDict_.TryGetValue(id, out var cutscene) && (cutscene.IsLoading || cutscene.IsRunning);

    public void Init() => Array.Clear(hidingFlags_);

    public void UnInit() { }

    public void Update(float deltaTime)
    {
        foreach (var cutscene in cutsceneDict_.Values)
            if (cutscene.Controller is { } controller && controller)
                controller.DoUpdate(deltaTime);
    }

    public void LateUpdate(float deltaTime)
    {
        foreach (var cutscene in cutsceneDict_.Values)
            if (cutscene.Controller is { } controller && controller && controller.DoLateUpdate(deltaTime))
                // That one is over, and gone.
                return;
        if (waitingCutsceneId_ != 0 && !SceneSwitchController.Instance.IsShowLoadingUI)
            Begin(waitingCutsceneId_);
    }

    /// <summary>Most cutscenes leave the land as it is loaded, and all effects show before their cameras.</summary>
    void RefreshState()
    {
        (InCutscene, CameraInCutscene, var isHeld) = (false, false, false);
        foreach (var cutscene in cutsceneDict_.Values)
            if (cutscene.IsRunning)
            {
                InCutscene = true;
                CameraInCutscene |= cutscene.Controller is { HasCamrigTrack: true } controller && controller;
                isHeld |= !cutscene.Config!.Streaming;
            }
        GlobalParameters.AvoidUpdate = isHeld;
        ZEffectManager.lodEnabled_ = !CameraInCutscene;
    }
}
