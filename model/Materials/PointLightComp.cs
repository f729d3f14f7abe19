/*
 * Keeps a light above the player's model. OnLoading creates the instance asynchronously and stores
 * it in pointLight_, Update moves it along with the body, and OnUnload returns the cancel source
 * and releases the instance.
 */
using DAraz;
using DAraz.Interface;
using Halvor.Rendering;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>A lamp that goes with the player and shines for characters only.</summary>
public sealed class PointLightComp : ZModelComp, IUpdate
{
    const string Template = "tmplets/characterlight";

    ZCancelSource? cancelSource_;
    Scenode? pointLight_;

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.ENone;
    public override bool IsValid => Model is { IsPlayer: true };

    protected override async VeltTask OnLoading()
    {
        // A source left from an earlier load is returned before another takes its place in the
        // field.
        ZCancelSource.Return(ref cancelSource_);
        cancelSource_ = ZCancelSource.Rent();
        try
        {
            var light = await ZResLoader.Instance.CreateInstanceAsync(Template, cancelSource_.CreateToken());
            // The old lamp is released only once the new one has arrived, but before the field is
            // overwritten, which would lose the reference needed to release it.
            releasePointLightInstance();
            pointLight_ = light;
        }
        catch (Exception e) when (e is not ZCancelException)
        {
            // The player goes without it.
            ZDebug.LogError(e, e.Message);
        }
        ZCancelSource.Return(ref cancelSource_);
    }

    protected override void OnUnload()
    {
        ZCancelSource.Return(ref cancelSource_);
        releasePointLightInstance();
    }

    public void Update(float deltaTime)
    {
        // While the character light is off, or lamp or body is missing, the lamp stays where it
        // was.
        if (CharacterLight.Instance is { LightState: true } && pointLight_ is { } lamp && lamp && Model.ModelGoComp is { } body)
            lamp.Transform.Position = body.Position + new Vector3(0, body.Height, 0);
    }

    void releasePointLightInstance()
    {
        ZResLoader.Instance.ReleaseInstance(ref pointLight_);
        pointLight_ = null;
    }
}
