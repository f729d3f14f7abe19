/*
 * Gives widget tests a canvas, a loader and helpers. A derived test builds its widgets with Make
 * or Put, lets time pass with Frames or Until, and can reach hidden fields through FieldOf;
 * Dispose ends the loader.
 */
using System.Reflection;
using Data.Tests;
using Engine.Tests;
using VeltEngine;
using ZResource;

namespace Screen.Tests.Widgets;

/// <summary>A canvas with the loader of pictures and views, without the game.</summary>
public abstract class WidgetStage : UiStage, IDisposable
{
    /// <summary>
    /// Static because the lambda passed to the base constructor cannot reach the instance; a second
    /// stage replaces it, so stages must not overlap.
    /// </summary>
    static RunningLoader loader = null!;

    protected WidgetStage() : base(static () => loader = new()) { }

    public void Dispose()
    {
        loader.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <param name="fields">What a template would have stored in the component.</param>
    protected static T Make<T>(Scenode parent, string name, params (string Name, object Value)[] fields) where T : Component
    {
        var node = Add<RectTransform>(parent, name).Scenode;
        return Put<T>(node, fields);
    }

    /// <inheritdoc cref="Make"/>
    protected static T Put<T>(Scenode node, params (string Name, object Value)[] fields) where T : Component
    {
        // The node is off while the fields are stored, so that they are in place when it is
        // switched on.
        node.SetActive(false);
        var component = node.AddComponent<T>();
        // Names are looked up among the stored members first, then as plain fields up the class
        // chain.
        foreach (var (name, value) in fields)
            (StoredClass.Of(typeof(T)).Find(name)?.Info ?? FieldOf(typeof(T), name)).SetValue(component, value);
        node.SetActive(true);
        return component;
    }

    protected static void Frames(int count, float seconds = 0.02f)
    {
        for (var i = 0; i < count; i++)
            EngineHost.Step(seconds);
    }

    protected static void Until(Func<bool> condition) => loader.Until(condition);

    /// <summary>A view from its template, or the one that was put away last.</summary>
    protected Scenode Open(string address) => loader.Finish(ZResLoader.Instance.CreateInstanceAsync(address, DAraz.ZCancelSource.NeverCancelToken, parent: canvas.Transform))!;

    protected static void PutAway(Scenode view)
    {
        // ReleaseInstance takes its argument by reference, hence the copy; the caller's variable
        // stays as it was.
        var instance = (Scenode?)view;
        ZResLoader.Instance.ReleaseInstance(ref instance);
    }

    /// <summary>
    /// Climbs to the base type when the name is not found, since reflection does not return the
    /// private fields of a base class.
    /// </summary>
    protected static FieldInfo FieldOf(Type type, string name) =>
        type.GetField(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic) ?? FieldOf(type.BaseType!, name);
}
