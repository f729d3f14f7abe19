/*
 * Checks a LifetimeScope as a component in a running engine: when it builds its container, when
 * its entry points tick within a frame, and what is left after disposal. Each test starts a
 * headless host in the constructor and stops it in Dispose, and EngineHost.Step runs one frame.
 * The nested classes write to the static events list, whose order is what the first test compares.
 */
using VeltEngine;
using VeltEngine.Container;

namespace Engine.Tests.Container;

public sealed class LifetimeScopeTests : IDisposable
{
    static readonly List<string> events = [];

    public LifetimeScopeTests()
    {
        events.Clear();
        EngineHost.Start(new HostOptions { Headless = true });
    }

    public void Dispose() => EngineHost.Stop();

    /// <summary>
    /// Fails both at its start and in its tick, and is registered before Worker, so Worker shows
    /// whether a failure stops those behind it.
    /// </summary>
    sealed class Broken : IInitializable, ITickable
    {
        public void Initialize() => throw new InvalidOperationException("cannot start");
        public void Tick()
        {
            events.Add("broken tick");
            // The count includes the entry just added. In the tested frame "update" and "broken
            // tick" make 2, so it throws.
            if (events.Count < 3)
                throw new InvalidOperationException("cannot tick");
        }
    }

    sealed class Worker : IInitializable, ITickable, IPostTickable, IDisposable
    {
        public void Initialize() => events.Add("start");
        public void Tick() => events.Add("tick");
        public void PostTick() => events.Add("post tick");
        public void Dispose() => events.Add("end");
    }

    sealed class Late : VeltBehaviour
    {
        protected override void Update() => events.Add("update");
        protected override void LateUpdate() => events.Add("late update");
    }

    sealed class GameScope : LifetimeScope
    {
        protected override void Configure(IContainerBuilder b)
        {
            b.RegisterEntryPoint<Broken>();
            b.RegisterEntryPoint<Worker>();
            // Container must already be set when the callbacks run; otherwise "too early" is
            // logged.
            b.OnBuilt(_ => events.Add(Container != null ? "built" : "too early"));
        }
    }

    [Fact]
    public void A_scope_builds_when_its_object_wakes_and_ticks_between_updates()
    {
        var node = new Scenode("game");
        // The object is inactive while components are added, so the scope does not wake and
        // Container stays null until SetActive(true).
        node.SetActive(false);
        var scope = node.AddComponent<GameScope>();
        node.AddComponent<Late>();
        Assert.Null(scope.Container);
        node.SetActive(true);
        // Broken has thrown in Initialize by now without stopping SetActive, and Worker was
        // started all the same.
        Assert.Equal(["built", "start"], events);

        events.Clear();
        EngineHost.Step(0.01f);
        // The first one fails, and the others tick all the same.
        Assert.Equal(["update", "broken tick", "tick", "post tick", "late update"], events);

        events.Clear();
        scope.Dispose();
        EngineHost.Step(0.01f);
        // Worker is ended by Dispose itself, ahead of anything the next frame may log.
        Assert.Equal("end", events[0]);
        Assert.DoesNotContain("tick", events);
        // The scope takes its object with it: a destroyed node converts to false.
        Assert.False(node);
        Assert.Null(scope.Container);
    }

    [Fact]
    public void Created_scopes_see_the_overriding_parent_and_survive_scenes()
    {
        var game = LifetimeScope.Create(b => b.RegisterInstance("from the game"), "game");
        LifetimeScope scene;
        // Scopes created inside this block become children of game, in the container as well as in
        // the tree of transforms.
        using (LifetimeScope.OverrideParent(game))
        {
            scene = LifetimeScope.Create(b => b.RegisterInstance(new Version(1, 2)));
            // An exception from the configuration reaches the caller of Create.
            Assert.Throws<InvalidOperationException>(() => LifetimeScope.Create(_ => throw new InvalidOperationException()));
        }
        Assert.Equal("from the game", scene.Container.Resolve<string>());
        // Looking up goes from child to parent and not back.
        Assert.False(game.Container.TryResolve(typeof(Version), out _));
        // After the block the override is gone, so a new scope no longer finds the string.
        Assert.False(LifetimeScope.Create(_ => { }).Container.TryResolve(typeof(string), out _));
        Assert.Same(game.Transform, scene.Transform.Parent);
        SceneManager.UnloadSceneAsync(SceneManager.ActiveScene);
        EngineHost.Step(0.01f);
        EngineHost.Step(0.01f);
        Assert.True(scene);
        // Unlike Dispose, this ends the container and keeps the object.
        scene.DisposeContainerOnly();
        Assert.True(scene);
        Assert.Null(scene.Container);
    }
}
