using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>Lets a body leave images of itself behind.</summary>
public sealed class GhostComp : ZModelComp, IUpdate
{
    const string Template = "tmplets/ghost_go";

    static readonly GhostAttr usual = GhostAttr.ResetValue with { lifeTime = 0.8f, isLinearFade = true };

    ZCancelSource? cancelSource_;
    GhostAttr ghostAttr = usual;
    ZList<ZGhostObject>? ghostList_;

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    public int GhostCount => ghostList_?.Count ?? 0;

    public void SetBlendMode(int value) => ghostAttr.blendMode = value;
    public void SetRenderQueue(int value) => ghostAttr.renderQueue = value;
    public void SetGhostColor(Color value) => ghostAttr.ghostColor = value;
    public void SetAlpha(float value) => ghostAttr.alpha = value;
    public void SetFresnelRange(float value) => ghostAttr.fresnelRange = value;
    public void SetInsideColor(Color value) => ghostAttr.insideColor = value;
    public void SetOutColor(Color value) => ghostAttr.outColor = value;
    public void SetLifeTime(float value) => ghostAttr.lifeTime = value;
    public void SetFadeCurve(KeyframeCurve? value) => ghostAttr.fadeCurve = value;
    public void SetLinearFade(bool value) => ghostAttr.isLinearFade = value;

    protected override void OnCreate()
    {
        base.OnCreate();
        ghostList_ = ZList<ZGhostObject>.Rent(8, true);
    }

    protected override void OnLoaded()
    {
        base.OnLoaded();
        ghostAttr = usual;
        if (Model.GetAttr<GhostAttr>(EAttrModelType.EModelGhostData) is { lifeTime: not 0 } own)
            Take(own);
    }

    protected override void OnUnload()
    {
        ghostList_?.Clear();
        ZCancelSource.Return(ref cancelSource_);
        base.OnUnload();
    }

    protected override void OnDestroy()
    {
        ZList<ZGhostObject>.Return(ref ghostList_);
        base.OnDestroy();
    }

    /// <summary>Everything but how it is blended.</summary>
    public void Take(in GhostAttr attr) => ghostAttr = attr with { blendMode = ghostAttr.blendMode, renderQueue = ghostAttr.renderQueue };

    public void SpawnGhost() => GenerateGhost().Forget();

    /// <summary>Bodies without a skin leave none.</summary>
    public async VeltTask GenerateGhost()
    {
        ZCancelSource.Return(ref cancelSource_);
        if (Model.ModelGoComp is not { ModelScenode: not null })
            return;
        var source = cancelSource_ = ZCancelSource.Rent();
        Scenode? instance = null;
        try
        {
            instance = await ZResLoader.Instance.CreateInstanceAsync(Template, source.CreateToken());
            if (instance is null || Model.ModelGoComp is not { ModelScenode: not null } body)
                return;
            var ghost = ZGhostObject.Rent();
            var isSeen = ghost.Init(instance, body, ghostAttr);
            instance = null;
            if (isSeen)
                ghostList_!.Add(ghost);
            else
                ghost.Recycle();
        }
        catch (OperationCanceledException)
        {
            // A newer one is on its way, or the body is gone.
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
        finally
        {
            ZResLoader.Instance.ReleaseInstance(ref instance);
            if (cancelSource_ == source)
                ZCancelSource.Return(ref cancelSource_);
        }
    }

    public void Update(float deltaTime)
    {
        for (var i = 0; i < ghostList_!.Count;)
            if (ghostList_[i].Ghost is not { } ghost || ghost.IsDead())
                ghostList_.RemoveAt(i);
            else
            {
                ghost.UpdateGhost(deltaTime);
                i++;
            }
    }
}
