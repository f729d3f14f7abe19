namespace Orvex.ZUi;

/// <summary>Names the colours of texts in the table of colours.</summary>
public static class ZTextColorInfo
{
    /// <summary>Null for none.</summary>
    public static string? GetColorKey(ZTextColorType colorType) => colorType switch
    {
        ZTextColorType.Primary => "text_primary",
        ZTextColorType.Secondary => "text_secondary",
        ZTextColorType.Secondary_Gray => "text_secondary_gray",
        ZTextColorType.Third => "text_third",
        ZTextColorType.Third_Gray => "text_third_gray",
        ZTextColorType.Highlight => "text_highlight_greenyellow",
        _ => null,
    };
}
