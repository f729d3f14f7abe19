namespace VeltEngine.Motween;

public enum RotateMode
{
    /// <summary>Turns by less than half a turn about each axis.</summary>
    Shortest = 0,
    /// <summary>Turns as far as the angles say, over full turns too.</summary>
    FullEuler = 1,
}
