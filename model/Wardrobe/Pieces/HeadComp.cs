using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The object that a face is shown on.</summary>
public sealed class HeadComp : PieceComp
{
    const string HeadPoint = "dp_head_point";

    ModelPiece? piece;

    public override EModelLodCheckType LodType => EModelLodCheckType.EHead;

    public ZModelScenodeBase? HeadScenode => piece?.Body;

    ModelPiece Piece => piece ??= new(Model, Model.ModelType switch
    {
        EModelType.ENpc => EModelRenderPart.NpcFace,
        EModelType.EWpNpc => EModelRenderPart.WpNpcFace,
        _ => EModelRenderPart.Face,
    });

    private protected override async VeltTask Prepare() => await Piece.Prepare(Model.GetAttr<string>(EAttrModelType.EModelHead), CurrentLod);

    private protected override void Apply()
    {
        var before = HeadScenode;
        Piece.Apply(HeadPoint);
        Model.RenderComp?.SetRenderLod(CurrentLod, (uint)EModelRenderMask.HEAD);
        if (HeadScenode == before)
            return;
        Model.GetZModelComp<CombineHeadComp>()?.ShowAgain();
        if (Model.GetZModelComp<AnimHeadComp>() is { IsLoadFinished: true } face)
            face.Bind();
    }

    protected override void OnUnload()
    {
        base.OnUnload();
        piece?.Unload();
    }
}
