using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>A crowd body, as the registry knows it.</summary>
/// <param name="nameHash">that of its rig</param>
/// <param name="useCulling">it may stand still while nobody sees it</param>
public sealed class ECSModelData(uint uid, Hash128 nameHash, bool useCulling)
{
    public uint uid { get; } = uid;
    public Hash128 nameHash { get; } = nameHash;
    public bool useCulling { get; } = useCulling;

    /// <summary>None until the frame's animation begins.</summary>
    public Entity entity { get; internal set; }

    /// <summary>Where the whole body is to be. It lies beside the entity: in full frames both are asked of everybody.</summary>
    internal ECSModelTransform Moved;

    public VersionedExternalBlobPtr<RigDefinitionBlob> rig { get; internal init; }

    /// <summary>Unset for a body that plays nothing.</summary>
    public VersionedExternalBlobPtr<ControllerBlob> controller { get; internal init; }

    /// <summary>Unset for a body on which nothing swings.</summary>
    public VersionedExternalBlobPtr<DynamicboneBlob> springs { get; internal init; }

    internal RenderFilter Filter = new() { RenderingLayerMask = 1, Shadows = ShadowCasting.On, ReceiveShadows = true };
    internal bool IsVisible = true;

    internal ECSModelMeshData Mesh;
    internal ECSModelMaterialData Materials;
    internal ECSModelAnimatorStates States;

    /// <summary>What each state holds on to that was played.</summary>
    internal readonly Dictionary<uint, ECSModelAnimationCacheData> Played = [];
    internal Action<int, uint, AnimatorControllerEventComponent.EventType>? OnEvent;
    internal BindBoneTransformInfo? Followed;
    internal BindTwoBoneIKInfo? Limbs;
}
