namespace VexorServer.Net;

/// <summary>How far somebody has come over a line. Where places are missing, the first of these go first, and who is in the world stays.</summary>
public enum Standing
{
    Stranger,

    /// <summary>Has said a name, which anybody can do any number of times.</summary>
    Named,

    /// <summary>Has asked for the world, and is on his way there.</summary>
    Invited,

    /// <summary>Was in the world, and has lost the line to it.</summary>
    CutOff,

    InWorld,
}
