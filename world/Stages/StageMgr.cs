using DAraz;
using DAraz.Interface;
using Orvex.Core;
using VeltEngine;

namespace Orvex;

/// <summary>Knows the kind of scene that the client is in, and how far a change of scene is.</summary>
public sealed class StageMgr : ZSingleton<StageMgr>, IStageStatus, ILifecycle, IInitAsync
{
    ESwitchState stageState_;

    /// <summary>By their types.</summary>
    public StageBase[] Stages { get; } =
    [
        new StageNull(), new StageLogin(), new StageSelectChar(), new StageCity(), new StageWild(), new StageDungeon(),
        new StageMirrorDungeon(), new StageCommunityDungeon(), new StageHomelandDungeon(), new StageUnionDungeon(),
    ];

    /// <summary>The stage entered last, also once it was left; null before the first.</summary>
    public StageBase? CurrentStage { get; set; }

    public ESwitchState SwitchStage
    {
        get => stageState_;
        set
        {
            stageState_ = value;
            GlobalParameters.IsSwitching = IsSwitching;
        }
    }

    public bool IsSwitching => stageState_ is >= ESwitchState.EReadySwitch and <= ESwitchState.ESwitchingLoaded;

    public bool IsLoading => stageState_ != ESwitchState.ENone;

    public bool IsResLoaded => stageState_ is ESwitchState.ENone or >= ESwitchState.ESwitchingLoaded;

    /// <summary>No server knows of the stage.</summary>
    public bool IsClient => CurrentStage?.IsClientScene ?? true;

    public void Init() { }

    public VeltTask InitAsync() => VeltTask.Completed;

    public void UnInit() { }
}
