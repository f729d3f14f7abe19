/*
 * Fixes the key, value and storage types of the style table.
 */
namespace Orvex.ZUi;

public sealed class ZTextStyleDictionary : StoredDictionary<string, ZTextStyle, ZTextStyleStorage>;
