/*
 * Holds the serialized parts of an effect and the state that its present owner gives it, such as
 * speed, pause, layer mask and whether it belongs to the player. Enabling starts the parts;
 * disabling signs the effect off, puts the state back to its defaults and stops the parts, so the
 * same object can serve again. Owners must therefore set their values anew after each disabling.
 * Static hooks let code that knows the binder only as an object hand it a world position.
 */
using Orvex.Core;
using Orvex.Utility;
using VeltEngine;
using VeltEngine.Timeline;

namespace Orvex.ZEffect;

/// <summary>Knows the parts of an effect and switches them. The build of the content fills its lists from the template that it stands in.</summary>
public sealed partial class EffectBinder_Runtime : VeltBehaviour
{
    [SerializeField] bool isCutsEffect_ = false, useRootPosition_ = false;
    public EMagicEffectType EffectType;
    [SerializeField] TimelineDirector? director_ = null;
    [SerializeField] Transform?[] grades_ = [];
    [SerializeField] float[] gradeDistances_ = [];
    /// <summary>
    /// All grades lie in this one array, one after another; gradePsCount_ cuts it into ranges.
    /// Entries may be null or destroyed, so the loops test each one.
    /// </summary>
    [SerializeField] ParticleSystem?[] gradePs_ = [];
    /// <summary>Where the systems of each grade end.</summary>
    [SerializeField] short[] gradePsCount_ = [];
    [SerializeField] EffectBinder_VisualEffect? visualEffect_ = null;
    [SerializeField] EffectBinder_PlayerOnly? playerOnly_ = null;
    [SerializeField] Renderer?[] rendererList_ = [];

    float speed_ = 1;
    bool visible_ = true, useCustomPositionWS_, isBelongPlayer_, isPaused_;
    uint gradeMask_, renderingLayer_ = ZRenderingLayerUtils.RENDERING_LAYER_MASK_DEFAULT;

    /// <summary>Its number among those that share out places; 0 for none.</summary>
    public long Token { get; set; }
    public bool IsCutsEffect => isCutsEffect_;
    public ReadOnlySpan<float> GradeDistances => gradeDistances_;
    public ReadOnlySpan<Transform?> Grades => grades_;

    /// <summary>
    /// The registered position counts only while the flag is set. clear lowers the flag but leaves
    /// the entry, which goes in OnDestroy, so a later owner does not read the old position.
    /// </summary>
    public Vector3 PositionWS => useCustomPositionWS_ && EffectBinderCustomWorldPosition.TempEffectBinderPositions.TryGetValue(InstanceId, out var position) ? position : Transform.Position;

    /// <summary>Lets things of the streamed scene reach their binders.</summary>
    public static void RegisterHooks()
    {
        GlobalParameters.EffectType = typeof(EffectBinder_Runtime);
        GlobalParameters.UpdateEffectGradeHandle = updateGradeHandle;
        GlobalParameters.UpdateEffectBinderRealPositionHandle = updateEffectBinderRealPosition;
    }

    /// <summary>The names from the root down to the object.</summary>
    public static string GetFullPath(Scenode scenode) => ZTransformUtility.GetHierarchyPath(scenode.Transform);

    public void OnLoaded()
    {
        ClearRenderResidue();
        if (useRootPosition_)
            setRootPositionWS(Transform.Position);
    }

    public bool IsBelongPlayer => isBelongPlayer_;

    /// <summary>
    /// Read only at the moment when systems are switched: changing it on a running effect has no
    /// result until the next SwitchParticleSystem. Disabling sets it back to false.
    /// </summary>
    public void SetIsBelongPlayer(bool isBelongPlayer) => isBelongPlayer_ = isBelongPlayer;

    public void SetSpeed(float speed)
    {
        if (Mathf.Approximately(speed, speed_))
            return;
        speed_ = speed;
        // With a timeline the speed goes to the root of its graph alone, and the particle systems
        // keep their own. SeekDirector applies speed_ again after each Play.
        if (director_)
        {
            SetDirectorSpeed();
            return;
        }
        foreach (var system in gradePs_)
            if (system)
                system!.SimulationSpeed = speed;
    }

    /// <summary>Stands still at a moment, or goes on from there.</summary>
    public void SetPaused(bool paused, float pausedTime)
    {
        // While this is set, systems are not started and ClearRenderResidue does nothing, so
        // switching a paused effect on does not set it going.
        isPaused_ = paused;
        foreach (var system in gradePs_)
            if (system)
            {
                // Brings the system to the given time in both cases; only when the pause ends does
                // it play on from there.
                system!.Simulate(pausedTime, false);
                if (!paused)
                    system.Play(false);
            }
        SeekDirector(pausedTime, !paused);
    }

    public void SetRenderingLayerMask(uint layerMask)
    {
        // Compares with the last mask set here, not with the renderers. The first call with the
        // default mask therefore changes nothing on them.
        if (layerMask == renderingLayer_)
            return;
        renderingLayer_ = layerMask;
        foreach (var renderer in rendererList_)
            if (renderer)
                renderer!.RenderingLayerMask = layerMask;
    }

    protected override void OnEnable()
    {
        // Comes before the start, so that the parts begin with the present position in their
        // shader values.
        if (useRootPosition_)
            setRootPositionWS(Transform.Position);
        switchEffect(true);
    }

    protected override void OnDisable()
    {
        // Must come before clear, which sets Token to 0 and would make this test fail.
        if (Token != 0 && !GameContext.StarterRun)
            ZEffectManager.Instance.RemoveEffectDisplay(this);
        // Comes before the stop, so the parts are stopped with the defaults already back in place.
        clear();
        switchEffect(false);
    }

    protected override void OnDestroy() => EffectBinderCustomWorldPosition.UnRegister(InstanceId);

    /// <summary>The next owner finds it as it was made.</summary>
    void clear()
    {
        (Token, visible_, gradeMask_, useCustomPositionWS_, isBelongPlayer_, isPaused_) = (0, true, 0, false, false, false);
        SetRenderingLayerMask(ZRenderingLayerUtils.RENDERING_LAYER_MASK_DEFAULT);
        SetSpeed(1);
        // The particle maximums belong to the systems themselves, so the next owner would
        // otherwise inherit the lowered ones.
        ForgetLimits();
        foreach (var renderer in rendererList_)
            if (renderer)
                renderer!.SetPropertyBlock(null);
    }

    static void updateEffectBinderRealPosition(object o, Vector3 position)
    {
        // The hook passes a plain object; whatever is not a binder is ignored.
        if (o is not EffectBinder_Runtime binder)
            return;
        binder.useCustomPositionWS_ = true;
        EffectBinderCustomWorldPosition.Register(binder.InstanceId, position);
    }
}
