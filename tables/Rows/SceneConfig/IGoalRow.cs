using Halvor.Table;

namespace Halvor;

/// <summary>A place anywhere in the world that a path can lead to.</summary>
public interface IGoalRow
{
    NumberArray Position { get; }

    /// <summary>The scene point where the path ends instead, or 0.</summary>
    int PathFindingPoint { get; }
}

partial class ScenePointInfoGlobalTableBase : IGoalRow;
partial class NpcEntityGlobalTableBase : IGoalRow;
partial class MonsterEntityGlobalTableBase : IGoalRow;
partial class ZoneEntityGlobalTableBase : IGoalRow;
partial class SceneObjectEntityGlobalTableBase : IGoalRow;
