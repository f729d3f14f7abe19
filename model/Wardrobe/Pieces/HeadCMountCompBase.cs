/*
 * Loads, places and colours the two things worn before the face, each as a piece of its own. The
 * table covers drives it all: Prepare creates and loads one piece for each entry, and Apply puts
 * them on the head and passes on their colours. RefreshMountAdapter only places a piece anew,
 * without loading.
 */
using DAraz.Pool.Collections;
using DAraz;
using VeltEngine;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>What is worn before the face: a mask, and something over the mouth.</summary>
public abstract class HeadCMountCompBase : WardrobeComp
{
    const string HeadPoint = "dp_head_point";

    static readonly (EAttrModelType Type, EModelRenderPart Part, EAttrModelType Color)[] covers =
        [(EModelCMountFaceWear, EModelRenderPart.FaceWear, EModelFaceWearColor), (EModelCMountMouthWear, EModelRenderPart.MouthWear, EModelMouthWearColor)];

    /// <summary>
    /// Runs parallel to covers, index by index. Entries are null until the first Prepare and are
    /// then used again.
    /// </summary>
    readonly ModelPiece?[] pieces = new ModelPiece?[covers.Length];

    public override EModelLodCheckType LodType => EModelLodCheckType.EHead;

    /// <summary>What it is worn with says how it sits.</summary>
    public void RefreshMountAdapter(EAttrModelType type) => PieceOf(type)?.Put(ZModelStringPool.GetAdaterParam(Model, type));

    /// <summary>
    /// FindIndex gives -1 for a type that is not in the table, which leads to null here, as does a
    /// piece not yet created.
    /// </summary>
    private protected ModelPiece? PieceOf(EAttrModelType type) => Array.FindIndex(covers, cover => cover.Type == type) is >= 0 and var i ? pieces[i] : null;

    private protected override async VeltTask Prepare(LoadTurn turn)
    {
        for (var i = 0; i < covers.Length; i++)
            await (pieces[i] ??= new(Model, covers[i].Part)).Prepare(Model.GetAttr<string>(covers[i].Type), CurrentLod, turn);
    }

    private protected override void Apply()
    {
        var isOther = false;
        for (var i = 0; i < covers.Length; i++)
        {
            // The operator |= evaluates its right side each time, so the second piece is applied
            // even after the first has changed.
            isOther |= pieces[i]!.Apply(HeadPoint, ZModelStringPool.GetAdaterParam(Model, covers[i].Type));
            Model.RenderComp?.SetMountColor(Model.GetAttr<ZList<Vector3>>(covers[i].Color), 1u << (int)covers[i].Part);
        }
        // Told once for both, after the last piece is in place.
        if (isOther)
            TellShapeChanged();
    }

    protected override void OnUnload()
    {
        base.OnUnload();
        foreach (var piece in pieces)
            piece?.Unload();
    }
}
