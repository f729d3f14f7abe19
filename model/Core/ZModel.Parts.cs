namespace Orvex.ZGame;

// The parts that every kind of model may have. Null for those that this one does without.
partial class ZModel
{
    public virtual ModelGoCompBase? ModelGoComp => GetZModelComp<ModelGoComp>();
    public virtual RenderCompBase? RenderComp => GetZModelComp<RendererComp>();
    public AnimComp? AnimComp => GetZModelComp<AnimComp>() ?? GetZModelComp<AnimObjComp>();
    public AnimHeadComp? AnimHeadComp => GetZModelComp<AnimHeadComp>();
    public AnimHairComp? AnimHairComp => GetZModelComp<AnimHairComp>();
    public AnimBackComp? AnimBackComp => GetZModelComp<AnimBackComp>();
    public AnimWeaponComp? AnimWeaponComp => GetZModelComp<AnimWeaponComp>();
    public HeadComp? HeadComp => GetZModelComp<HeadComp>();
    public HairComp? HairComp => GetZModelComp<HairComp>();
    public MountComp? MountComp => GetZModelComp<MountComp>();
    public WindComp? WindComp => GetZModelComp<WindComp>();
    public ShadowComp? ShadowComp => GetZModelComp<ShadowComp>();
    public AudioComp? AudioComp => GetZModelComp<AudioComp>();
    public PinchComp? PinchComp => GetZModelComp<PinchComp>();

    public void ResetGoTransPositionAndRotation() => ModelGoComp?.ResetGoTransPositionAndRotation();
    public Vector3 GetHeadPosition() => ModelGoComp?.HeadPos ?? default;
    public Vector3 GetChestPosition() => ModelGoComp?.ChestPos ?? default;
    public Vector3 GetLookAtPosition() => ModelGoComp?.LookAtPos ?? default;
}
