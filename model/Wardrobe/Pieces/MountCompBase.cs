/*
 * Keeps one ModelPiece for each thing on the body and carries it through loading, hanging and
 * removal. Prepare creates the pieces and loads what the model's attributes name; Apply then swaps
 * them in and must come after it, as it uses the fixed slots without a null check. OnChanged
 * passes each change in a fixed slot on to swinging, animation, effects and events. The pieces
 * array is shared by all of this: first the rows of mounts in their order, then the free slots.
 */
using DAraz;
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using Tiderun;
using VeltEngine;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>What hangs on the body: things on the back, tails, weapons, tools, and what actions put there.</summary>
public abstract partial class MountCompBase : WardrobeComp
{
    const string RightHand = "ap_r_weapon01_point", LeftHand = "ap_l_weapon01_point", Chest = "dp_chest_mount01_point";
    /// <summary>
    /// Entries of the free mount list past this count are not loaded or shown.
    /// </summary>
    const int FreeMounts = 8;

    /// <param name="Point">where it hangs; weapons have places of their own</param>
    /// <param name="IsNearOnly">nobody sees it from afar</param>
    readonly record struct Mount(EAttrModelType Type, EModelRenderPart Part, string Point, bool IsNearOnly = false);

    /// <summary>
    /// The rows must follow the enum's values from EModelCMountBack on. Prepare and Apply go by row
    /// index while PieceOf subtracts EModelCMountBack, so a row out of order would hand one type
    /// the piece of another.
    /// </summary>
    static readonly Mount[] mounts =
    [
        new(EModelCMountBack, EModelRenderPart.Back, Chest, IsNearOnly: true),
        new(EModelCMountTail, EModelRenderPart.Tail, "dp_tail_mount01_point"),
        new(EModelCMountWeaponR, EModelRenderPart.WeaponR, ""),
        new(EModelCMountWeaponL, EModelRenderPart.WeaponL, ""),
        new(EModelCMountWind, EModelRenderPart.Wind, Chest),
        new(EModelCMountFishingRod, EModelRenderPart.FishRod, RightHand),
        new(EModelCMountFishingFish, EModelRenderPart.Fish, LeftHand, IsNearOnly: true),
    ];

    /// <summary>Those that hang freely come last.</summary>
    readonly ModelPiece?[] pieces = new ModelPiece?[mounts.Length + FreeMounts];
    /// <summary>
    /// Made on first use and kept when weapons change, so that followers have a lasting target to
    /// bind to.
    /// </summary>
    PieceBones? rightBones, leftBones;

    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    /// <summary>
    /// Slots are null until Prepare first fills them, and free ones until something hangs there.
    /// </summary>
    private protected ReadOnlySpan<ModelPiece?> Pieces => pieces;

    /// <summary>The body of what hangs there; null for nothing.</summary>
    public ZModelScenodeBase? GetModelScenode(EAttrModelType type) => Find(type);

    /// <summary>Follows a bone of the weapon in a hand.</summary>
    /// <returns>false while there is no such bone</returns>
    public bool TryBindTransform(string name, ref BoneTransformBinder binder, EMountPointType posType) => BonesOf(posType).TryBindTransform(name, ref binder);

    public void RemoveBindTransform(string name, ref BoneTransformBinder binder, EMountPointType posType) => BonesOf(posType).UnBindTransform(name, ref binder);

    public bool HasBoneTransform(string name, EMountPointType posType) => Weapon(posType)?.HasBoneTransform(name) == true;

    /// <summary>Tells looks apart.</summary>
    public uint CalHashValue()
    {
        // Empty slots still multiply the hash, so the same name in another slot gives another
        // value. Free things add no name, only that multiplication.
        var hash = 5381u;
        for (var type = EModelCMountBack; type <= EModelCMountFree; type++)
            hash = unchecked(hash * 33 + (type != EModelCMountFree && Model.GetAttr<string>(type) is { Length: > 0 } name ? ZMisc.Hash33(name) : 0));
        for (var type = EModelCMountHairColor; type <= EModelCMountBackColor; type++)
            if (Model.GetAttr<ZList<Vector3>>(type) is { } colors)
                foreach (var color in colors)
                    hash = LookHash.Add(hash, color);
        var gradient = Model.GetAttr<ModelHairMatData>(EModelCHairGradient);
        return LookHash.Add(unchecked((hash * 33 + (uint)gradient.OpenHairColorGradient) * 33 + (uint)(int)gradient.AddColorExp), gradient.AddColor);
    }

    /// <summary>Fish are as long as they are, whoever holds them.</summary>
    public void UpdateMountScale()
    {
        // Only offset, turn and scale are set again; the fish stays on its point, and a slot
        // without a body is passed over.
        PieceOf(EModelCMountFishingFish)?.Put(PlaceOf(EModelCMountFishingFish));
        for (var i = 0; i < FreeMounts; i++)
            if (FreeAt(i) is { ActionMountType: EActionMountType.Fish } data)
                Free(i)?.Put(PlaceOf(data));
    }

    private protected override async VeltTask Prepare(LoadTurn turn)
    {
        // From ELod1 outwards, not counting it, near-only things are prepared as far: what is worn
        // stays if its name is the same, and nothing new is loaded.
        for (var i = 0; i < mounts.Length; i++)
            await (pieces[i] ??= new(Model, mounts[i].Part)).Prepare(Model.GetAttr<string>(mounts[i].Type), CurrentLod, turn, mounts[i].IsNearOnly && CurrentLod > EModelLod.ELod1);
        // A slot whose entry has gone is prepared with an empty address, which makes the next
        // Apply take its old piece off.
        for (var i = 0; i < FreeMounts; i++)
            if (FreeAt(i) is { } data)
                await (Free(i) ??= new(Model, EModelRenderPart.Free)).Prepare(data.ModelPath, CurrentLod, turn);
            else if (Free(i) is { } piece)
                await piece.Prepare("", CurrentLod, turn);
    }

    private protected override void Apply()
    {
        var isOther = false;
        for (var i = 0; i < mounts.Length; i++)
        {
            var (type, _, point, _) = mounts[i];
            // Must be read before Apply, which replaces the body; OnChanged needs it to tell a
            // swap from a first appearance.
            var wasThere = pieces[i]!.Body != null;
            if (!(IsWeapon(type) ? ApplyWeapon(type, pieces[i]!) : pieces[i]!.Apply(point, PlaceOf(type))))
                continue;
            OnChanged(type, wasThere, pieces[i]!.Body);
            isOther = true;
        }
        // The |= keeps going through every slot after one has changed, where || would leave the
        // later pieces unapplied.
        for (var i = 0; i < FreeMounts; i++)
            isOther |= Free(i)?.Apply(FreeAt(i)?.MountPointName ?? "", FreeAt(i) is { } data ? PlaceOf(data) : AdaterParam.Default) == true;
        if (isOther)
            TellShapeChanged();
    }

    protected override void OnUnload()
    {
        base.OnUnload();
        // Swinging and the back's animation are let go while the bodies still hang; Unload then
        // gives those bodies back. The emptied pieces stay in their slots for the next Prepare.
        LetSwing(EModelCMountBack, null);
        LetSwing(EModelCMountTail, null);
        Model.AnimBackComp?.ReleaseAnim();
        foreach (var piece in pieces)
            piece?.Unload();
    }

    void OnChanged(EAttrModelType type, bool wasThere, ZModelScenodeBase? body)
    {
        switch (type)
        {
            case EModelCMountBack:
                LetSwing(type, body);
                if (Model.AnimBackComp is { } wings)
                {
                    wings.InitAnim();
                    wings.RefreshAnimTpl().Forget();
                }
                break;
            case EModelCMountTail:
                LetSwing(type, body);
                break;
            case EModelCMountWeaponR or EModelCMountWeaponL:
                Model.AnimWeaponComp?.ChangeWeaponController();
                Model.GetZModelComp<WeaponEffectComp>()?.ChangeWeapon();
                break;
            case EModelCMountWind:
                Model.WindComp?.InitAnim();
                break;
            case EModelCMountFishingRod or EModelCMountFishingFish:
                // A swap publishes two events, false for the old thing and then true for the new
                // one; putting on or taking off publishes just one.
                if (wasThere)
                    GlobalBroker.GetPublisher<MountChangeEvent>().Publish(new(type, this, false));
                if (body != null)
                    GlobalBroker.GetPublisher<MountChangeEvent>().Publish(new(type, this, true));
                break;
        }
    }

    ZModelScenodeBase? Find(EAttrModelType type) => PieceOf(type)?.Body;

    /// <summary>
    /// For EModelCMountFree only the first free slot is found, and types outside the range give
    /// null.
    /// </summary>
    ModelPiece? PieceOf(EAttrModelType type) =>
        type == EModelCMountFree ? Free(0) : type is >= EModelCMountBack and < EModelCMountFree ? pieces[type - EModelCMountBack] : null;

    ZModelScenodeBase? Weapon(EMountPointType hand) => Find(hand == EMountPointType.EMainHand ? EModelCMountWeaponR : EModelCMountWeaponL);

    /// <summary>
    /// The function asks for the weapon at each call, so the same PieceBones serves whatever weapon
    /// is in that hand later. Anything but the main hand counts as the left.
    /// </summary>
    PieceBones BonesOf(EMountPointType hand) => hand == EMountPointType.EMainHand ? rightBones ??= new(() => Weapon(EMountPointType.EMainHand)) : leftBones ??= new(() => Weapon(EMountPointType.EOffHand));

    /// <summary>
    /// Returned by reference so that Prepare can fill an empty slot through it.
    /// </summary>
    ref ModelPiece? Free(int i) => ref pieces[mounts.Length + i];

    FreeMountData? FreeAt(int i) => Model.GetAttr<ZList<FreeMountData>>(EModelCMountFree) is { } all && i < all.Count ? all[i] : null;

    AdaterParam PlaceOf(EAttrModelType type) => type switch
    {
        EModelCMountBack or EModelCMountTail => ZModelStringPool.GetAdaterParam(Model, type),
        EModelCMountFishingFish when Model.GetAttr<string>(type) is { Length: > 0 } && ZGlobalMgr<Global>.Instance is var global =>
            new(Read(global.FishingItemSynOffset, Vector3.Zero), Read(global.FishingItemSynMountRot, Vector3.Zero), Vector3.One * KeepSize(Model.GetModelFishingFishScale())),
        _ => AdaterParam.Default,
    };

    /// <summary>
    /// Fish are divided by the body's size, other things keep the given scale. A fish of scale 2 on
    /// a body with height factor 1.25 and object scale 1.6 gets 2 / 1.25 / 1.6 = 1.
    /// </summary>
    AdaterParam PlaceOf(in FreeMountData data) =>
        new(data.MountPosition, data.MountRotation, Vector3.One * (data.ActionMountType == EActionMountType.Fish ? KeepSize(data.MountScale) : data.MountScale));

    /// <summary>So that a thing has its own size on bodies of any size.</summary>
    float KeepSize(float scale) => scale / (Model.PinchComp?.HeightFactor ?? 1) / Model.GetAttrGoScale();
}
