/*
 * Loads and unloads scenes by name on a headless engine and checks which objects survive, which
 * scene is active and what the events report. The constructor starts the host, adds a source of
 * scenes and writes load and unload events to a log that the tests compare in order. A load or
 * unload is only requested by its call, so the tests run EngineHost.Step before they look at the
 * outcome. Dispose stops the host again.
 */
using VeltEngine;

namespace Engine.Tests;

public sealed class SceneTests : IDisposable
{
    readonly List<string> log = [];

    public SceneTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        // A null from the source means that it has no such scene, and LoadSceneAsync then returns
        // null instead of an operation.
        SceneManager.Sources.Add(name => name.StartsWith("no") ? null : VeltTask<Scenode[]>.FromResult([new Scenode("root of " + name, false, 1)]));
        SceneManager.SceneLoaded += (s, mode) => log.Add($"{s.Name} loaded {mode}");
        SceneManager.SceneUnloaded += s => log.Add($"{s.Name} unloaded");
    }

    public void Dispose() => EngineHost.Stop();

    [Fact]
    public void A_single_scene_replaces_all_but_the_survivors()
    {
        var launch = SceneManager.ActiveScene;
        Assert.Equal(0, launch.BuildIndex);
        var goes = new Scenode("goes");
        var stays = new Scenode("stays");
        var part = new Scenode("part");
        part.Transform.SetParent(stays.Transform);
        // The call is made on a child, yet both must outlive the load: the parent it has at this
        // moment, and the child itself although it is detached right after.
        VeltObject.DontDestroyOnLoad(part);
        part.Transform.SetParent(null);

        Assert.Null(SceneManager.LoadSceneAsync("none", LoadSceneMode.Single));
        var operation = SceneManager.LoadSceneAsync("123", LoadSceneMode.Single)!;
        Assert.False(operation.IsDone);
        EngineHost.Step(0.01f);
        Assert.True(operation.IsDone);
        Assert.Equal(["launch unloaded", "123 loaded Single"], log);
        // The variable still holds a reference, so goes == null is true only because the type's
        // own operator reports destroyed objects as null.
        Assert.True(goes == null && stays != null && part != null && !launch.IsValid);
        Assert.Equal(("123", -1), (SceneManager.ActiveScene.Name, SceneManager.ActiveScene.BuildIndex));
        Assert.Equal("root of 123", Assert.Single(SceneManager.ActiveScene.Roots).Name);
        Assert.True(SceneManager.ActiveScene.Roots[0].ActiveInHierarchy);
    }

    [Fact]
    public void A_listener_that_fails_does_not_keep_a_scene_from_waking()
    {
        // Added before the listener that writes "heard", so the log shows that an exception in one
        // does not cut off those after it.
        SceneManager.SceneUnloaded += _ => throw new FormatException("broken listener");
        SceneManager.SceneUnloaded += _ => log.Add("heard");
        SceneManager.LoadSceneAsync("5", LoadSceneMode.Single);
        EngineHost.Step(0.01f);
        Assert.Equal(["launch unloaded", "heard", "5 loaded Single"], log);
        Assert.True(SceneManager.ActiveScene.Roots[0].ActiveInHierarchy);
    }

    [Fact]
    public void An_additional_scene_leaves_the_active_one_alone()
    {
        var launch = SceneManager.ActiveScene;
        SceneManager.LoadSceneAsync("7", LoadSceneMode.Additive);
        EngineHost.Step(0.01f);
        var added = SceneManager.GetSceneByName("7");
        Assert.True(added.IsLoaded);
        Assert.Equal(launch, SceneManager.ActiveScene);
        Assert.True(SceneManager.SetActiveScene(added));
        // New objects join the active scene, which is why this one is destroyed when that scene is
        // unloaded below.
        var mine = new Scenode("mine");
        Assert.Equal(added, mine.Scene);

        SceneManager.UnloadSceneAsync(added);
        EngineHost.Step(0.01f);
        Assert.True(mine == null && !added.IsValid);
        Assert.Equal(launch, SceneManager.ActiveScene);
        Assert.Equal(["7 loaded Additive", "7 unloaded"], log);
    }
}
