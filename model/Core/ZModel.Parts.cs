using DAraz;
using Orvex.ZGame.Home;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

// The parts that every kind of model may have. Null for those that this one does without. Kinds that are drawn in another way have other ones.
partial class ZModel
{
    /// <summary>It is drawn with the crowd, not as an object of the scene.</summary>
    public virtual bool IsECSModel => false;

    public virtual ModelGoCompBase? ModelGoComp => GetZModelComp<ModelGoComp>();
    public virtual RenderCompBase? RenderComp => GetZModelComp<RendererComp>();
    public virtual HeadCompBase? HeadComp => GetZModelComp<HeadComp>();
    public virtual HairCompBase? HairComp => GetZModelComp<HairComp>();
    public virtual HeadCMountCompBase? HeadCMountComp => GetZModelComp<HeadCMountComp>();
    public virtual MountCompBase? MountComp => GetZModelComp<MountComp>();
    public virtual ArmbandCompBase? ArmbandComp => GetZModelComp<ArmbandComp>();
    public virtual AnimCompBase? AnimComp => GetZModelComp<AnimComp>() ?? GetZModelComp<AnimObjComp>();
    public virtual AnimHeadCompBase? AnimHeadComp => GetZModelComp<AnimHeadComp>();
    public virtual AnimMountCompBase? AnimHairComp => GetZModelComp<AnimHairComp>();
    public virtual AnimMountCompBase? AnimBackComp => GetZModelComp<AnimBackComp>();
    public virtual AnimWeaponCompBase? AnimWeaponComp => GetZModelComp<AnimWeaponComp>();
    public virtual AnimLookAtCompBase? AnimLookAtComp => GetZModelComp<AnimLookAtComp>();
    public virtual AnimIKCompBase? AnimIKComp => GetZModelComp<AnimIKComp>();
    public virtual AnimFishingCompBase? AnimFishingComp => GetZModelComp<AnimFishingComp>();
    public virtual HandInHandModelCompBase? HandInHandModelComp => GetZModelComp<HandInHandModelComp>();
    public virtual WindCompBase? WindComp => GetZModelComp<WindComp>();
    public virtual ModelHomeCompBase? ModelHomeComp => null;

    public ShadowComp? ShadowComp => GetZModelComp<ShadowComp>();
    public AudioComp? AudioComp => GetZModelComp<AudioComp>();
    public PinchComp? PinchComp => GetZModelComp<PinchComp>();

    public void ResetGoTransPositionAndRotation() => ModelGoComp?.ResetGoTransPositionAndRotation();
    public Vector3 GetHeadPosition() => ModelGoComp?.HeadPos ?? default;
    public Vector3 GetChestPosition() => ModelGoComp?.ChestPos ?? default;
    public Vector3 GetLookAtPosition() => ModelGoComp?.LookAtPos ?? default;

    /// <summary>Makes something that hangs on the body: a head, hair, a weapon.</summary>
    /// <returns>null when it cannot be had</returns>
    internal virtual async VeltTask<ZModelScenodeBase?> CreatePiece(string address, LoadTurn turn)
    {
        if (ZResLoader.Instance.ExistAsset<Scenode>(address))
            return await ZResLoader.Instance.CreateInstanceAsync(address, turn.NewToken(), asyncCreate: Host != null) is { } piece ? ZModelScenode.Rent(piece, false) : null;
        ZDebug.LogError("model {0} wears {1}, which does not exist", GetAttr<int>(EAttrModelType.EModelID), address);
        return null;
    }
}
