/*
 * Turns the JSON of a behaviour tree into the engine's TreeData. Read checks the top level and
 * declares the variables, then Add walks the tasks from the root down, and Field makes each member
 * of a task a plain value or a reference to a variable. The fields gather the state of a single
 * tree, so each text needs a new reader. Mistakes that it recognises become a JsonException that
 * names the place.
 */
using System.Text.Json;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

using TreeData = VeltEngine.Behaviors.TreeData;

/// <summary>Makes one tree of its text. What it names has to exist.</summary>
sealed class TreeReader
{
    const string Kind = "is", Children = "children";
    const char VariableMark = '$';

    readonly Dictionary<string, Type> variables = [];
    readonly List<TreeData.TaskData> tasks = [];
    string place = "the tree";

    public TreeData Read(JsonElement json)
    {
        // A misspelt member would otherwise be passed over in silence.
        foreach (var member in json.EnumerateObject().Where(member => member.Name is not ("variables" or "root")))
            throw Wrong($"has no member '{member.Name}'");
        var data = new TreeData();
        // Before the tasks, as Field checks their references against what is declared here.
        if (json.TryGetProperty("variables", out var declared))
            data.Variables = [.. declared.EnumerateObject().Select(Declare)];
        Add(json.TryGetProperty("root", out var root) ? root : throw Wrong("needs a root"), -1);
        data.Tasks = [.. tasks];
        return data;
    }

    TreeData.VariableData Declare(JsonProperty variable)
    {
        var kind = variable.Value.ToString();
        variables.Add(variable.Name, TreeSource.VariableKinds.GetValueOrDefault(kind) ?? throw Wrong($"has no variables of the type '{kind}'"));
        return new(variable.Name, kind, default);
    }

    /// <summary>
    /// Depth first: the root gets index 0, its first child 1, that one's child 2, the root's second
    /// child 3. The root's parent is -1.
    /// </summary>
    void Add(JsonElement json, int parent)
    {
        var name = json.ValueKind == JsonValueKind.Object && json.TryGetProperty(Kind, out var kind) ? kind.ToString() : throw Wrong($"has a task without '{Kind}'");
        var index = tasks.Count;
        place = $"task {index + 1} ('{name}')";
        var type = Find(name) ?? throw Wrong("is unknown");
        var hasChildren = json.TryGetProperty(Children, out var children);
        if (hasChildren && !type.Type.IsSubclassOf(typeof(ParentTask)))
            throw Wrong("cannot have children");
        // Goes into the list before its children, so that the index they name as their parent is
        // already right.
        tasks.Add(new(type.Type.FullName!, parent, [.. json.EnumerateObject().Where(member => member.Name is not (Kind or Children)).Select(member => Field(type, member))]));
        if (hasChildren)
            foreach (var child in children.EnumerateArray())
                Add(child, index);
    }

    static TaskClass? Find(string name)
    {
        // 'Wait' finds ClientWait here before a plain Wait, in this namespace or the engine's, is
        // tried.
        var (own, engine) = (typeof(TreeReader).Namespace, typeof(TreeTask).Namespace);
        return TaskClass.Find($"{own}.Client{name}") ?? TaskClass.Find($"{own}.{name}") ?? TaskClass.Find($"{engine}.{name}");
    }

    TreeData.FieldData Field(TaskClass type, JsonProperty member)
    {
        var field = type.Field(member.Name) ?? throw Wrong($"has no member '{member.Name}'");
        var shared = field.FieldType;
        // Climbs from a subclass to the generic SharedVariable, whose type argument is the type of
        // the value. A plain field stays as it is.
        while (shared is { IsGenericType: false } && shared.IsSubclassOf(typeof(SharedVariable)))
            shared = shared.BaseType!;
        var isShared = shared.IsSubclassOf(typeof(SharedVariable));
        var value = isShared ? shared.GenericTypeArguments[0] : field.FieldType;
        // '$enemy' fits a SharedVariable<long> only if enemy was declared with exactly that type;
        // a plain field takes no reference at all.
        if (member.Value.ValueKind == JsonValueKind.String && member.Value.GetString() is [VariableMark, .. var name])
            return isShared && variables.GetValueOrDefault(name) == value ? new(member.Name, name, default) : throw Wrong($"cannot take the variable '{name}' for '{member.Name}'");
        // 1.5 for a whole number, a vector of two parts or an unknown enum name throws in Value;
        // the message then names the member.
        try
        {
            return new(member.Name, null, Value(value, member.Value));
        }
        catch (Exception e) when (e is InvalidOperationException or FormatException or ArgumentException or IndexOutOfRangeException)
        {
            throw Wrong($"has a wrong value for '{member.Name}': {member.Value}");
        }
    }

    /// <summary>
    /// The field's type decides how the JSON is read, and whatever matches no case is read as a
    /// whole number.
    /// </summary>
    static TreeValue Value(Type type, JsonElement json) =>
        type == typeof(float) ? new(Part: json.GetSingle())
        : type == typeof(bool) ? new(json.GetBoolean() ? 1 : 0)
        : type == typeof(string) ? new(Text: json.GetString())
        : type == typeof(Vector3) ? new(Vector: new(json[0].GetSingle(), json[1].GetSingle(), json[2].GetSingle()))
        : type == typeof(List<int>) ? new(Numbers: [.. json.EnumerateArray().Select(number => number.GetInt32())])
        : type.IsEnum ? new(Convert.ToInt64(Enum.Parse(type, json.GetString()!)))
        : new(json.GetInt64());

    JsonException Wrong(string what) => new($"{place} {what}");
}
