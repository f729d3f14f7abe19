/*
 * Runs a single task in a behaviour tree of its own, so that a test can tick it and read its
 * result. The constructor puts the task's JSON into a small tree with a blackboard and one
 * variable of each common type. A test then calls Tick, looks at Result or Value, and disposes the
 * Mind, which destroys the node.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Orvex.ZAi;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Behaviors;

namespace Play.Tests.Ai;

using TreeData = VeltEngine.Behaviors.TreeData;

/// <summary>Somebody's tree as a test writes it, apart from the manager.</summary>
sealed class Mind : IDisposable
{
    static readonly JsonSerializerOptions text = new() { IncludeFields = true, Converters = { new TreeConverter(), new JsonStringEnumConverter() } };

    readonly BehaviorTree tree = new Scenode().AddComponent<BehaviorTree>();

    /// <param name="task">what it does once</param>
    public Mind(ZEntity host, string task)
    {
        var blackboard = new Blackboard();
        (tree.HostUuid, tree.Blackboard) = (host.Uuid, blackboard);
        blackboard.Init(tree);
        // The sequence reaches SetBool once the task has succeeded, so done stays false after a
        // failure. With two dollar signs, single braces are plain JSON and {{task}} is filled in.
        tree.Source = new(tree)
        {
            Data = Read($$"""
                { "variables": { "i": "int", "l": "long", "f": "float", "b": "bool", "s": "string", "v": "vector", "done": "bool" },
                  "root": { "is": "Sequence", "children": [{{task}}, { "is": "SetBool", "key": "$done", "value": true }] } }
                """),
        };
        tree.Source.Build(true);
        tree.EnableTree();
    }

    public Blackboard Blackboard => (Blackboard)tree.Blackboard!;

    /// <summary>Null while it goes on; else whether it has succeeded.</summary>
    public bool? Result => BehaviorTicker.Create().IsTreeEnabled(tree) ? null : Value<bool>("done");

    public static TreeData Read(string json) => JsonSerializer.Deserialize<TreeData>(json, text)!;

    /// <summary>
    /// T has to be the declared type of the variable; another type fails in the cast, and an
    /// unknown name gives a null reference.
    /// </summary>
    public T Value<T>(string name) => ((SharedVariable<T>)tree.GetVariable(name)!).Value;

    /// <summary>
    /// The tree comes before the blackboard, so an event sent before the call is still there when
    /// the tasks ask for it.
    /// </summary>
    public Mind Tick(float seconds = 0.02f)
    {
        BehaviorTicker.Create().Tick(tree);
        Blackboard.Update(seconds);
        return this;
    }

    public void Dispose() => VeltObject.Destroy(tree.Scenode);
}
