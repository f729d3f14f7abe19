namespace Orvex.ZEffect;

/// <summary>Names a field for those who edit effects.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ScaleInfoAttribute(string laber) : Attribute
{
    public string laber = laber;
}
