/*
 * Shows messaging in two scopes from within a scene. Initialize greets the scene's own subscribers
 * and then those of the whole game, and logs the scene with its stage; disposal logs the exit.
 */
using DAraz;
using Tiderun;
using VeltEngine.Container;

namespace Orvex.ZGame.DI.Samples;

/// <summary>One for each scene. What it hears ends with it.</summary>
public sealed class SampleSceneEntryPoint(
    ISubscriber<SceneScopeEventMessage> subscriber, IPublisher<SceneScopeEventMessage> publisher, ISceneInfo scene, IPublisher<GameScopeEventMessage> gamePublisher, StageMgr stages)
    : DisposableBase, IInitializable
{
    public void Initialize()
    {
        // Subscribes before the publish below, or it would miss its own greeting.
        subscriber.Subscribe(static message => ZDebug.LogWarning(message.Message)).DisposeWith(this);
        publisher.Publish(new($"Hello from SampleSceneEntryPoint {scene.SceneId}"));
        gamePublisher.Publish(new($"Hello from Scene {scene.SceneId} to game scope"));
        ZDebug.LogWarning("Scene {0} Init: {1}", scene.SceneId, stages.CurrentStage);
    }

    protected override void OnDispose() => ZDebug.LogWarning("Scene {0} Exit", scene.SceneId);
}
