/*
 * Lets a system hear about the models among a query's entities. The subscriptions pass on only
 * events whose entity is a ZModel, and are tied to the system through DisposeWith. IsFirst lets
 * callers do their work once a frame.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using VeltEngine;

namespace Orvex.ZGame;

static class ModelChanges
{
    /// <summary>Calls back for each model of which a component was changed, and when it is created.</summary>
    public static void Follow<T>(this IPureEntityQuery query, ZSystemBase system, Action<ZModel> onChanged) where T : struct
    {
        query.FollowChange<T>(system, onChanged);
        query.FollowCreation(system, onChanged);
    }

    public static void FollowChange<T>(this IPureEntityQuery query, ZSystemBase system, Action<ZModel> onChanged) where T : struct =>
        query.Subscribe<PureComponentChangedEvent<T>>(change =>
        {
            if (change.Aspect.Entity is ZModel model)
                onChanged(model);
        }).DisposeWith(system);

    public static void FollowCreation(this IPureEntityQuery query, ZSystemBase system, Action<ZModel> onCreated) =>
        query.Subscribe<AfterCreateLegacyComponentEvent>(created =>
        {
            if (created.Entity is ZModel model)
                onCreated(model);
        }).DisposeWith(system);

    /// <summary>Once a frame, whatever was changed how often.</summary>
    public static bool IsFirst(ref int lastFrame)
    {
        // The caller owns lastFrame and must keep it between calls. The first call in frame 120
        // stores 120 and gives true, further ones in that frame give false.
        if (lastFrame == Time.FrameCount)
            return false;
        lastFrame = Time.FrameCount;
        return true;
    }
}
