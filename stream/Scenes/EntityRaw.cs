/*
 * Makes an instance of a template, places it under EntityRoot and keeps its layer in step with
 * culling. EntityManager calls Load and Unload as the streaming systems ask, and OnCull when
 * visibility changes, which may be before the instance is there. Mask records how far loading has
 * come, and source_ belongs to the load under way. Derived types join in through PutInto and
 * OnObjLoaded.
 */
using DAraz;
using DAraz.Pool;
using Orvex.Core;
using Orvex.Streaming.Quarn;
using VeltEngine;
using ZResource;

namespace Orvex.Streaming;

/// <summary>An object made from a template.</summary>
public class EntityRaw : BaseEntity
{
    ZCancelSource? source_;
    Scenode? root_;

    protected Scenode? Root => root_;

    public override void Load(int template) => LoadAsync(StreamingQuarnConf.RawTmpletDataArray[template]).Forget();

    async VeltTask LoadAsync(StreamingRawTmplet p)
    {
        // Only these two flags change; others, such as ELayerChanged, outlive the start of a load.
        Mask = Mask & ~EEntityStatus.ECheckFinish | EEntityStatus.ELoading;
        ZCancelSource.Return(ref source_);
        source_ = ZCancelSource.Rent();
        var address = StreamingQuarnConf.AddressOf(p.RawResIndex);
        try
        {
            root_ = await ZResLoader.Instance.CreateInstanceAsync(address, source_.CreateToken(), asyncCreate: true)
                ?? throw new InvalidDataException("there is no such template");
            var place = root_.Transform;
            place.SetParent(EntityManager.EntityRoot!.Transform, true);
            // Set after the parent, so that the template's values have the last word.
            place.LocalScale = p.RawScale;
            (place.Position, place.Rotation) = (p.RawPos, Quaternion.Euler(p.RawRot.X, p.RawRot.Y, p.RawRot.Z));
            Mask = Mask & ~EEntityStatus.ELoading | EEntityStatus.EComplete;
            OnObjLoaded(p);
            // What was culled while it loaded, or before, is hidden at once.
            if (Layer != EntityManager.LAYER_DEFAULT)
                UpdateLayer();
            ZCancelSource.Return(ref source_);
        }
        catch (ZCancelException)
        {
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "[RawEntity] load failed : " + address);
            // ELoading stays set beside it. RawSyncExternalWaitingCount counts only objects that
            // load without error, so a failed one does not hold up the scene.
            Mask |= EEntityStatus.EError;
        }
    }

    public override void Unload()
    {
        if (root_)
        {
            // The pool hands the object to others, who expect to see it.
            PutInto(EntityManager.LAYER_DEFAULT);
            ZResLoader.Instance.ReleaseInstance(ref root_);
        }
        // Also reached when nothing has loaded yet; then only the source and the flags are reset.
        root_ = null;
        ZCancelSource.Return(ref source_);
        Mask = EEntityStatus.ENone;
    }

    public override void OnCull(bool visible)
    {
        base.OnCull(visible);
        // Without an instance the flag stays, and LoadAsync looks at Layer when the object
        // arrives.
        if ((Mask & EEntityStatus.ELayerChanged) != 0 && root_)
            UpdateLayer();
    }

    void UpdateLayer()
    {
        PutInto(Layer);
        Mask &= ~EEntityStatus.ELayerChanged;
    }

    protected virtual void PutInto(int layer) => GlobalParameters.SetLayerHandle?.Invoke(root_!.Transform, layer, false);

    protected virtual void OnObjLoaded(in StreamingRawTmplet p) { }

    /// <summary>
    /// A type rented from a pool of its own has to override this.
    /// </summary>
    public override void Recycle() => ZObjectPool<EntityRaw>.Shared.Recycle(this);
}
