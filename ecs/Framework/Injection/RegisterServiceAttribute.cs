namespace Orvex.ZGame.DI;

/// <summary>The game scope makes one object of this class, reachable through its interfaces.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class RegisterServiceAttribute : Attribute
{
    /// <summary>Services of a lower order are made and called before others.</summary>
    public int Order { get; set; }
}
