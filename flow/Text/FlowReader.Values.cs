/*
 * Turns the JSON of nodes, actions and plain values into objects by reflection on their fields.
 * Make picks the class, FillKind finds the records that its members go to, and Set passes each
 * member to Read, which chooses by the field's type and comes back to FillKind or Set for nested
 * objects. Nodes and variables have to be known beforehand, as names are looked up at once. Each
 * exit is also noted in targets, from which Ordered works.
 */
using System.Collections;
using System.Reflection;
using System.Text.Json;

namespace Weftwright.Logic;

partial class FlowReader
{
    const string Kind = "is";
    const char VariableMark = '$';

    readonly Dictionary<EPFlowNode, List<EPFlowNode>> targets = [];
    /// <summary>
    /// The node being filled. Actions and other elements inside it do not change it, so their exits
    /// count as the node's.
    /// </summary>
    EPFlowNode? filled;

    object Make(Type family, JsonElement json)
    {
        var name = json.ValueKind == JsonValueKind.Object && json.TryGetProperty(Kind, out var kind) ? kind.GetString() : null;
        return FlowKinds.Find(family, name ?? throw Wrong($"needs the member '{Kind}'")) is { } type ? Activator.CreateInstance(type)! : throw Wrong($"has the unknown kind '{name}'");
    }

    /// <summary>A kind's own members stand beside those that all of its family have, and win where both have one.</summary>
    void FillKind(object element, JsonElement json)
    {
        if (element is EPFlowNode node)
            filled = node;
        var members = new Dictionary<string, (object Record, FieldInfo Field)>();
        FieldInfo? common = null;
        foreach (var record in Records(element.GetType()))
        {
            common ??= record;
            // A record that exists is kept, as it may already hold values, such as the id and name
            // from ReadNodes.
            var value = record.GetValue(element) ?? Activator.CreateInstance(record.FieldType)!;
            record.SetValue(element, value);
            // Records come from the base on, so a later field takes over a name. Fields that a
            // later record merely inherits from the first one's type are left out, so that their
            // values still go to the first record.
            foreach (var field in value.GetType().GetFields())
                if (record == common || !field.DeclaringType!.IsAssignableFrom(common.FieldType))
                    members[field.Name] = (value, field);
        }
        // Numbers run through the whole flow from 1, and an action gets its own before those
        // nested in it are read.
        if (element is EPFlowAction action)
            action.actionRes!.id = ++actions;
        foreach (var member in json.EnumerateObject().Where(m => m.Name != Kind))
            if (members.TryGetValue(member.Name, out var found))
                Set(found.Record, found.Field, member.Value);
            else
                throw Wrong($"has no member '{member.Name}' in '{json.GetProperty(Kind)}'");
    }

    /// <summary>From the base on.</summary>
    static IEnumerable<FieldInfo> Records(Type type) =>
        (type.BaseType is { } parent && parent != typeof(object) ? Records(parent) : [])
        .Concat(type.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly).Where(field => typeof(EPFlowResBase).IsAssignableFrom(field.FieldType)));

    void Set(object record, FieldInfo field, JsonElement json)
    {
        try
        {
            // A skipTarget given by name becomes the node's id. It goes through Node and not
            // Target, so it does not count as an exit for Ordered.
            field.SetValue(record, record is EPFlowNodeRes && field.Name == nameof(EPFlowNodeRes.skipTarget) && json.ValueKind == JsonValueKind.String ? Node(json).Id : Read(field.FieldType, json));
        }
        catch (Exception e) when (e is InvalidOperationException or FormatException or NotSupportedException or IndexOutOfRangeException || e is JsonException && !e.Message.StartsWith(place, StringComparison.Ordinal))
        {
            // A JsonException that already begins with the place does not get here, so the more
            // exact text of a nested error is kept.
            throw Wrong($"has a wrong value for '{field.Name}': {json}");
        }
    }

    object? Read(Type type, JsonElement json)
    {
        if (json.ValueKind == JsonValueKind.Null)
            return null;
        if (type == typeof(EPFlowTransition))
            return new EPFlowTransition { nextNode = Target(json) };
        if (type == typeof(EPFlowMultiTransition))
            return new EPFlowMultiTransition { nextNodes = [.. json.EnumerateArray().Select(Target)] };
        // Has to come before the test for families: IFlowVariable is one of them, and Make would
        // refuse a name such as "$way" because it has no kind.
        if (typeof(IFlowVariable).IsAssignableFrom(type))
            return Variable(type, json.GetString()!);
        if (typeof(VariableComplexBase).IsAssignableFrom(type))
            return United(type, json);
        if (FlowKinds.IsFamily(type))
        {
            var element = Make(type, json);
            FillKind(element, json);
            return element;
        }
        if (type == typeof(Vector3))
            return new Vector3(json[0].GetSingle(), json[1].GetSingle(), json[2].GetSingle());
        if (type == typeof(Vector2))
            return new Vector2(json[0].GetSingle(), json[1].GetSingle());
        if (type.IsArray || typeof(IList).IsAssignableFrom(type))
            return List(type, json);
        // Classes of the flow's namespace are filled field by field, so that exits and variables
        // inside them are resolved. Enums, numbers and strings go to the serializer.
        return type.Namespace == typeof(EPFlow).Namespace && type.IsClass ? Plain(type, json) : json.Deserialize(type, options);
    }

    object Plain(Type type, JsonElement json)
    {
        var record = Activator.CreateInstance(type)!;
        foreach (var member in json.EnumerateObject())
            Set(record, type.GetField(member.Name) ?? throw Wrong($"has no member '{member.Name}' in {type.Name}"), member.Value);
        return record;
    }

    IList List(Type type, JsonElement json)
    {
        var item = type.IsArray ? type.GetElementType()! : type.GenericTypeArguments[0];
        var values = json.EnumerateArray().Select(value => Read(item, value)).ToArray();
        var list = type.IsArray ? Array.CreateInstance(item, values.Length) : (IList)Activator.CreateInstance(type)!;
        for (var i = 0; i < values.Length; i++)
            if (type.IsArray)
                list[i] = values[i];
            else
                list.Add(values[i]);
        return list;
    }

    /// <summary>The value is a constant or a variable.</summary>
    object United(Type type, JsonElement json)
    {
        var unite = Activator.CreateInstance(type)!;
        var record = type.GetFields()[0];
        var value = Activator.CreateInstance(record.FieldType)!;
        // A string is taken for a variable's name and all else for a constant: "$way" sets useVar
        // and var, while 3 clears useVar and sets value.
        var isVariable = json.ValueKind == JsonValueKind.String;
        record.FieldType.GetField("useVar")!.SetValue(value, isVariable);
        var field = record.FieldType.GetField(isVariable ? "var" : "value")!;
        field.SetValue(value, Read(field.FieldType, json));
        record.SetValue(unite, value);
        return unite;
    }

    FlowVariable Variable(Type type, string name)
    {
        if (!name.StartsWith(VariableMark) || !variables.TryGetValue(name[1..], out var declared))
            throw Wrong($"names the unknown variable '{name}'");
        if (!type.IsInstanceOfType(declared))
            throw Wrong($"needs a {type.Name}, which '{name}' is not");
        // Each use gets an object of its own that shares the declared variableRes, and with it the
        // id, name and index.
        var reference = (FlowVariable)Activator.CreateInstance(declared.GetType())!;
        reference.variableRes = declared.variableRes;
        return reference;
    }

    EPFlowNode Target(JsonElement json)
    {
        var target = Node(json);
        if (!targets.TryGetValue(filled!, out var known))
            targets.Add(filled!, known = []);
        known.Add(target);
        return target;
    }

    EPFlowNode Node(JsonElement json) => nodes.GetValueOrDefault(json.GetString()!) ?? throw Wrong($"names the unknown node '{json}'");
}
