namespace Orvex.ZGame.DI;

/// <summary>Scripts reach the service through a property of this name on the script bridge.</summary>
[AttributeUsage(AttributeTargets.All, Inherited = false)]
public sealed class ExportServiceToLuaAttribute(string name) : Attribute
{
    public string Name => name;
}
