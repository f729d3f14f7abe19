namespace VeltEngine.Lua;

enum MemberUse
{
    Read,
    Write,
    ReadStatic,
    WriteStatic,
}

enum MemberKind
{
    Missing,
    /// <summary>A function that scripts keep and call.</summary>
    Method,
    /// <summary>A function that is called at each access.</summary>
    Accessor,
    Constant,
}

readonly record struct Member(MemberKind Kind, int Invoker = 0, object? Constant = null);
