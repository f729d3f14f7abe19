/*
 * Keeps a child emitter at the point of a collider that is closest to the main camera, and plays a
 * sound from it. Awake finds the collider and makes the emitter, OnEnable takes the camera and
 * posts the event, Update calls Follow at intervals, and OnDisable stops what was posted.
 */
using DAraz;
using Sonvex;
using VeltEngine;
using ZPhysx.Velt;

namespace Orvex.ZGame;

/// <summary>A sound that fills a collider: it comes from the place in it that is nearest to the listener.</summary>
public sealed class EventPositionConfiner : VeltBehaviour
{
    public EventRef? Event;
    /// <summary>Seconds until it looks again.</summary>
    public float UpdateInterval = 0.1f;

    ColliderProxy? trigger;
    Transform? targetTransform;
    Scenode? eventEmitter;
    float lastUpdateTimeFlag = float.MinValue;
    uint playing;

    protected override void Awake()
    {
        trigger = GetComponent<ColliderProxy>();
        if (trigger is BasicShapeColliderProxy shape)
            shape.IsTrigger = true;
        eventEmitter = new Scenode("Clamped Emitter");
        eventEmitter.Transform.SetParent(Transform, false);
    }

    protected override void OnEnable()
    {
        targetTransform = CameraManager.Instance.MainCamTrans;
        if (targetTransform is null)
        {
            ZDebug.LogError("[EventPositionConfiner] {0} found nobody who listens.", Scenode.Name);
            Enabled = false;
            return;
        }
        // Placed before the event is posted, so that the sound does not start at the emitter's old
        // place.
        Follow();
        if (Event is { IsValid: true })
            playing = SoundEngine.Post(Event.Name, eventEmitter!);
    }

    protected override void Update()
    {
        // With 0.1 and frames of 0.03 seconds it looks again at the fourth frame, after 0.12.
        if (Time.RealtimeSinceStartup - lastUpdateTimeFlag > UpdateInterval)
            Follow();
    }

    protected override void OnDisable()
    {
        SoundEngine.StopPlaying(playing, fadeMs: 0);
        // Forgotten, so that a later enabling that posts nothing does not stop this id again.
        playing = 0;
    }

    void Follow()
    {
        lastUpdateTimeFlag = Time.RealtimeSinceStartup;
        // Without a collider the emitter goes to the listener itself; without a listener it stays
        // where it is.
        if (targetTransform is { } listener && listener)
            eventEmitter!.Transform.Position = trigger?.Collider?.ClosestPoint(listener.Position) ?? listener.Position;
    }
}
