namespace Orvex.Development;

/// <summary>What a line has to contain to be shown, all in small letters.</summary>
public sealed class FilterItem
{
    /// <summary>Asks for the attribute's name.</summary>
    public bool IsType;
    /// <summary>Asks for the name of the attribute's class.</summary>
    public bool IsDataType;
    public string Type = "";
    /// <summary>Of the value; for an item that asks for neither, of anything.</summary>
    public string? Filter;
}
