/*
 * Gives each test a node of its own in the main layer and the tools to fill it and to talk to the
 * game. xUnit makes a new instance for each test, so the constructor and Dispose enclose exactly
 * one. Add puts components below the stage, while Run and Eval work in the main Lua state, whose
 * globals outlive the test.
 */
using System.Reflection;
using Orvex;
using Orvex.ZUi;
using VeltEngine;

namespace Client.Tests;

/// <summary>A place in the interface of the running game for the parts that one test needs.</summary>
[Collection(nameof(RunningGame))]
public abstract class ViewStage : IDisposable
{
    readonly Scenode stage = new("stage", typeof(RectTransform));

    protected ViewStage(RunningGame game)
    {
        Game = game;
        ZUiRoot.Instance.SetLayerTrans(stage, EUiLayer.UILayerMain);
        EngineHost.Step(0.02f);
    }

    protected RunningGame Game { get; }
    protected Transform Stage => stage.Transform;

    public virtual void Dispose()
    {
        // Destroys the stage and all below it at once, so nothing of it is left for the next test.
        VeltObject.DestroyImmediate(stage);
        GC.SuppressFinalize(this);
    }

    /// <param name="fields">What a template would have stored in the component.</param>
    protected T Add<T>(Transform? parent = null, string name = "part", params (string Name, object Value)[] fields) where T : Component
    {
        var node = new Scenode(name, typeof(RectTransform));
        node.Transform.SetParent(parent ?? Stage, false);
        return Add<T>(node, fields);
    }

    protected static T Add<T>(Scenode node, params (string Name, object Value)[] fields) where T : Component
    {
        // The node is off while the component is added and its fields are set, so what runs on
        // activation finds them filled.
        node.SetActive(false);
        var component = node.AddComponent<T>();
        foreach (var (name, value) in fields)
            FieldOf(typeof(T), name).SetValue(component, value);
        node.SetActive(true);
        return component;
    }

    protected void Until(Func<bool> isDone) => Game.Until(isDone);

    protected static void Run(string script) => LuaClient.GetMainState().Run(script, "@test");

    /// <summary>What a piece of script returns.</summary>
    protected static T? Eval<T>(string script)
    {
        // The script becomes the body of a global function, so it may have several statements but
        // must return its value itself.
        Run($"function eval() {script} end");
        using var eval = LuaClient.GetMainState().GetFunction("eval")!;
        return eval.Invoke<T>();
    }

    /// <summary>
    /// GetField does not find private fields of a base class, so the search climbs. A name that no
    /// class has ends in a NullReferenceException above object.
    /// </summary>
    static FieldInfo FieldOf(Type type, string name) =>
        type.GetField(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic) ?? FieldOf(type.BaseType!, name);
}
