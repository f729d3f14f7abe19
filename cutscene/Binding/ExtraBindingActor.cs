using VeltEngine;
using VeltEngine.Timeline;

namespace Orvex.ZGame.Timeline;

/// <summary>A part in a cutscene: whose model plays it, where, and what the model keeps of its own.</summary>
[Serializable]
public sealed class ExtraBindingActor : ExtraBindingItem
{
    /// <summary>The tracks that move the actor. The group and the part have the same name.</summary>
    public GroupTrack? BindingKey;

    public EActorType ActorType;
    public EModelLod LodLevel = EModelLod.ELod0;

    /// <summary>Of the model itself, or of the entity that lends its looks.</summary>
    public int ModelId, EntId;

    /// <summary>Where that entity lives, and what else helps whoever edits the cutscene.</summary>
    public int SceneId;
    public string? Remark;

    /// <summary>Tells parts apart that are given from outside.</summary>
    public int IndexId;

    /// <summary>The place to stand.</summary>
    public Transform? Holder;

    public bool StayOriginPos, StayOriginRot;

    /// <summary>Who lends the looks goes along, and stays where the actor ends.</summary>
    public bool SyncPosToServer;

    public bool DisableDynamicBone;

    /// <summary>A pause also stops what the body does by itself.</summary>
    public bool PauseKinetor;

    public bool ResetAnim, ClearBuff;

    /// <summary>Comes in these clothes.</summary>
    public bool OverrideFashion;
    public List<int> MaleFashionIds = [], FemaleFashionIds = [];

    public AnimatorCullingMode AnimatorCullingMode;

    /// <summary>Somebody stands at his place.</summary>
    public bool IsModelExist() => Holder && Holder!.ChildCount > 0;

    public override string ToString() => $"ActorType:{ActorType}, ModelId:{ModelId}, EntId:{EntId}, IndexId:{IndexId}";
}
