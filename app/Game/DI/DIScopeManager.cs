using DAraz;
using DAraz.Interface;
using Orvex.ZGame.Pure;
using VeltEngine;
using VeltEngine.Container;

namespace Orvex.ZGame.DI;

/// <summary>Keeps the container of the game and that of the scene, for those that no container makes.</summary>
public sealed class DIScopeManager : ZSingleton<DIScopeManager>, ILifecycle, ISceneLifecycle
{
    GameLifetimeScope? gameScope_;
    LifetimeScope? currentSceneLifetimeScope_;

    /// <summary>What scripts use of the container: those of the newest scope.</summary>
    public ILuaBridgeService? LuaBridgeService { get; private set; }

    public bool IsInitialized() => gameScope_ is { Container: not null };

    /// <param name="configure">Adds registrations before the container is built.</param>
    public void InitGameLifetimeScope(Transform parent, Action<GameLifetimeScope>? configure)
    {
        var node = new Scenode(nameof(GameLifetimeScope));
        node.SetActive(false);
        node.Transform.SetParent(parent, false);
        gameScope_ = node.AddComponent<GameLifetimeScope>();
        configure?.Invoke(gameScope_);
        // Woken first, it would keep an error to itself.
        gameScope_.Build();
        node.SetActive(true);
        LuaBridgeService = gameScope_.Container.Resolve<ILuaBridgeService>();
    }

    /// <summary>From the scene's scope or, before the first, from that of the game; null without any.</summary>
    public T? Resolve<T>() where T : class =>
        (currentSceneLifetimeScope_?.Container ?? gameScope_?.Container)?.Resolve<T>();

    public void Init() { }

    public void UnInit()
    {
        End(ref currentSceneLifetimeScope_);
        LifetimeScope? game = gameScope_;
        gameScope_ = null;
        End(ref game);
    }

    /// <summary>Only now the scope of the scene before ends: until here its services were in use.</summary>
    public void OnEnterScene(int sceneId)
    {
        currentSceneLifetimeScope_?.Dispose();
        currentSceneLifetimeScope_ = null;
        currentSceneLifetimeScope_ = gameScope_!.CreateChildScopeForCurrentScene(sceneId);
        LuaBridgeService = currentSceneLifetimeScope_.Container.Resolve<ILuaBridgeService>();
    }

    public void OnLeaveScene() { }

    public void OnClientEnterScene(int sceneId) { }

    public void OnAfterEnterScene(int sceneId) { }

    public void OnEndSwitchScene() { }

    static void End(ref LifetimeScope? scope)
    {
        if (scope is { Container: not null })
            DisposeContainer(scope.Container);
        scope?.Dispose();
        scope = null;
    }

    /// <summary>The scope disposes the same objects again: services bear it.</summary>
    static void DisposeContainer(IObjectResolver resolver)
    {
        foreach (var service in resolver.Resolve<IEnumerable<IDisposable>>())
        {
            try
            {
                service.Dispose();
            }
            catch (Exception e)
            {
                ZDebug.LogError(e, "Exception when dispose:");
            }
        }
    }
}
