using VeltEngine;
using VeltEngine.Behaviors;

namespace Engine.Tests.Behaviors;

/// <summary>Trees of tasks that keep a record.</summary>
static class Trees
{
    static readonly List<string> log = [];

    /// <summary>What the condition finds.</summary>
    public static bool IsTrue { get; set; }

    /// <summary>What has happened since this was asked last.</summary>
    public static string Log
    {
        get
        {
            var all = string.Join(' ', log);
            log.Clear();
            return all;
        }
    }

    /// <summary>Each line is a task, below the next line above it that begins further to the left: its class and what it does.</summary>
    public static BehaviorTree Make(string text)
    {
        var tree = new Scenode().AddComponent<BehaviorTree>();
        tree.Source = new(tree) { Data = Data(text) };
        tree.Source.Build(true);
        tree.Source.SaveOrReset();
        log.Clear();
        IsTrue = false;
        tree.EnableTree();
        return tree;
    }

    public static TreeData Data(string text)
    {
        var open = new Stack<(int Indent, int Index)>();
        var tasks = new List<TreeData.TaskData>();
        foreach (var line in text.Split('\n', StringSplitOptions.RemoveEmptyEntries).Where(line => line.Trim().Length > 0))
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var indent = line.Length - line.TrimStart().Length;
            while (open.TryPeek(out var last) && last.Indent >= indent)
                open.Pop();
            var type = words[0] switch { "do" => typeof(Do), "if" => typeof(If), "count" => typeof(Count), "off" => typeof(SwitchOff), var name => typeof(Sequence).Assembly.GetType($"VeltEngine.Behaviors.{name}")! };
            tasks.Add(new(type.FullName!, open.TryPeek(out var parent) ? parent.Index : -1, [.. words.Skip(1).Select(Field)]));
            open.Push((indent, tasks.Count - 1));
        }
        return new() { Variables = [new("n", "int", new(3))], Tasks = [.. tasks] };
    }

    /// <summary>"Name=a", "Left=2", "Abort=1", or "N=$n" for a variable.</summary>
    static TreeData.FieldData Field(string word) => word.Split('=') switch
    {
        [var name, ['$', .. var variable]] => new(name, variable, default),
        [var name, var value] => new(name, null, long.TryParse(value, out var number) ? new(number) : new(Text: value)),
        _ => throw new FormatException(word),
    };

    /// <summary>Takes some ticks, and then fails if its name begins with a minus.</summary>
    public sealed class Do : ActionTask
    {
        public string Name = "";
        public int Left;

        int left;

        public override void OnStart()
        {
            log.Add(Name);
            left = Left;
        }

        public override TreeStatus OnUpdate() => left-- > 0 ? TreeStatus.Running : Name.StartsWith('-') ? TreeStatus.Failure : TreeStatus.Success;

        public override void OnEnd() => log.Add(Name + "/");
    }

    public sealed class If : ConditionTask
    {
        public override TreeStatus OnUpdate() => IsTrue ? TreeStatus.Success : TreeStatus.Inactive;
    }

    /// <summary>Counts in a variable, and in itself.</summary>
    public sealed class Count : ActionTask
    {
        public SharedVariable<int> N = new();

        int own;

        public override TreeStatus OnUpdate()
        {
            log.Add($"{++own}:{++N.Value}");
            return TreeStatus.Success;
        }
    }

    public sealed class SwitchOff : ActionTask
    {
        public override TreeStatus OnUpdate()
        {
            Owner.DisableTree();
            return TreeStatus.Success;
        }
    }
}
