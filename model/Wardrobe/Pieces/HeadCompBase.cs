/*
 * Shows the head object and, on request, a decal over its face. Prepare and Apply bring in the
 * object, and Apply lets the components that draw on it show themselves again when it has changed.
 * Decals run on their own path: ReplaceTexture stores the look and either shows the picture at
 * once or loads it first, and ResetTexture takes it away. Both paths meet in ShowDecal, which does
 * nothing until picture and face are both there.
 */
using DAraz;
using Orvex.Utility;
using VeltEngine;
using ZResource;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>The object that a face is shown on, and pictures that are laid over the face for a while: blushes, tears, dirt.</summary>
public abstract class HeadCompBase : WardrobeComp
{
    const string HeadPoint = "dp_head_point";
    const int DecalColor = 3;

    /// <summary>
    /// Decals have turns of their own, apart from the turn that Prepare is given for the head.
    /// </summary>
    readonly LoadTurns decalTurns = new();
    ModelPiece? piece;
    /// <summary>
    /// The picture asked for last, which may still be loading; empty when there is none.
    /// </summary>
    string decalName = "";
    Texture2D? decal_;
    (Vector4 Color, ModelFaceHandleData Place) look;

    public override EModelLodCheckType LodType => EModelLodCheckType.EHead;

    public ZModelScenodeBase? HeadScenode => piece?.Body;

    EModelRenderPart Part => Model.ModelType switch
    {
        EModelType.ENpc => EModelRenderPart.NpcFace,
        EModelType.EWpNpc => EModelRenderPart.WpNpcFace,
        _ => EModelRenderPart.Face,
    };

    /// <summary>Who has just a head keeps it as it is.</summary>
    ZModelRenderMatBase? Face => Model.ModelType is EModelType.EHuman or EModelType.EWpNpc ? Model.RenderComp?.Renderers[(int)Part] : null;

    /// <summary>Lays a picture over the face until <see cref="ResetTexture"/>. Whoever moves it calls this in every frame.</summary>
    public void ReplaceTexture(string name, Vector4 color, in ModelFaceHandleData data)
    {
        // Stored before the name is compared, so that a picture still loading appears with the
        // newest colour and place.
        look = (color, data);
        if (name == decalName)
            ShowDecal();
        else
            LoadDecal(decalName = name).Forget();
    }

    public void ResetTexture()
    {
        DropDecal();
        Face?.SetTexture(ZShaderParam.DecalTex, null);
        // The face may have a picture of its own there.
        Model.GetZModelComp<CombineHeadComp>()?.ShowAgain();
        Model.RenderComp?.RefreshColors();
    }

    /// <summary>Nobody goes without a head.</summary>
    private protected override VeltTask Prepare(LoadTurn turn)
    {
        piece ??= new(Model, Part);
        // Without a name for the head the piece is told to keep what it has, not to load an empty
        // one.
        return Model.GetAttr<string>(EModelHead) is { Length: > 0 } head ? piece.Prepare(head, CurrentLod, turn) : piece.Keep(CurrentLod, turn);
    }

    private protected override void Apply()
    {
        var isOther = piece!.Apply(HeadPoint, AdaterParam.Default);
        Model.RenderComp?.SetRenderLod(CurrentLod, (uint)EModelRenderMask.HEAD);
        // What follows is bound to the object, so it is repeated only for a new one.
        if (!isOther)
            return;
        Model.GetZModelComp<CombineHeadComp>()?.ShowAgain();
        Model.GetZModelComp<SimpleHeadComp>()?.ShowAgain();
        // A face animation that is still loading is not bound here.
        if (Model.AnimHeadComp is { IsLoadFinished: true } face)
            face.Bind();
        ShowDecal();
    }

    protected override void OnUnload()
    {
        base.OnUnload();
        DropDecal();
        piece?.Unload();
    }

    async VeltTask LoadDecal(string name)
    {
        var turn = decalTurns.Begin();
        try
        {
            var loaded = await ZResLoader.Instance.LoadAssetAsync<Texture2D>(name, turn.NewToken());
            // The former picture is released only now, so it stays up while the new one loads, and
            // also if that load is cancelled.
            ZResLoader.Instance.ReleaseAsset(ref decal_);
            decal_ = loaded;
            ShowDecal();
        }
        catch (ZCancelException)
        {
        }
        finally
        {
            decalTurns.End(turn);
        }
    }

    internal void ShowDecal()
    {
        if (decal_ == null || Face is not { } face)
            return;
        face.SetTexture(ZShaderParam.DecalTex, decal_);
        face.SetFaceHandleData(look.Place, isDecal: true);
        face.SetFeatureColor(look.Color, DecalColor);
    }

    void DropDecal()
    {
        decalTurns.End();
        // With the name cleared, asking for the same picture again loads it anew instead of taking
        // the short way in ReplaceTexture.
        decalName = "";
        ZResLoader.Instance.ReleaseAsset(ref decal_);
    }
}
