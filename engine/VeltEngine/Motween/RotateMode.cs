namespace VeltEngine.Motween;

public enum RotateMode
{
    /// <summary>Turns by less than half a turn about each axis.</summary>
    Shortest = 0,
    /// <summary>Turns as far as the angles say, over full turns too.</summary>
    FullEuler = 1,
    /// <summary>Turns on from where it is, about the axes of the world.</summary>
    WorldAxisAdd = 2,
    /// <summary>Turns on from where it is, about its own axes.</summary>
    LocalAxisAdd = 3,
}
