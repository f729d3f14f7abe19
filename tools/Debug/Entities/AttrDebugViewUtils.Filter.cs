/*
 * Finds the attribute lines that a search text asks for and returns their keys. PatternMatching
 * splits the text at commas, parsedFilterStr and parsed turn the parts into FilterItems, and
 * IsFoundBy tests each line against them. Both lists belong to the caller and are refilled here.
 */
namespace Orvex.Development;

partial class AttrDebugViewUtils
{
    /// <summary>Takes the keys of lines that one of the search's parts finds. Parts are separated by commas.</summary>
    public static void PatternMatching(List<uint> parentItems, string searchPatternRight, OrderedDictionary<uint, LogAttrItem> cache, List<FilterItem> filterItems)
    {
        // An empty search therefore yields no keys at all, not all of them.
        parentItems.Clear();
        if (searchPatternRight == "")
            return;
        filterItems.Clear();
        foreach (var part in searchPatternRight.Split(','))
            parsedFilterStr(part.Trim().ToLowerInvariant(), filterItems);
        // One matching item is enough, and keys keep the order of the cache. A search of just "t:"
        // gives no items and so takes every line.
        foreach (var (key, line) in cache)
            if (filterItems.Count == 0 || filterItems.Exists(item => IsFoundBy(line, item)))
                parentItems.Add(key);
    }

    /// <summary>"t:" begins parts that ask for names of attributes, "d:" those that ask for their classes.</summary>
    public static void parsedFilterStr(string filterstr, List<FilterItem> filterItems)
    {
        if (filterstr.StartsWith("t:", StringComparison.Ordinal))
            parsed(filterstr, false, true, filterItems);
        else if (filterstr.StartsWith("d:", StringComparison.Ordinal))
            parsed(filterstr, true, false, filterItems);
        else
            filterItems.Add(new() { Filter = filterstr });
    }

    /// <summary>A part may hold several, each behind a mark of its own.</summary>
    public static void parsed(string filterstr, bool isDataType, bool isType, List<FilterItem> filterItems)
    {
        // For "t:hp 5 t:mp" the mark at 7 closes the piece from 2 with 4 characters, "hp 5",
        // leaving out the blank before the mark. The next piece starts at 9 and gives "mp".
        var (mark, start) = (isDataType ? 'd' : 't', 0);
        for (var j = 0; j + 1 < filterstr.Length; j++)
        {
            if (filterstr[j] != mark || filterstr[j + 1] != ':')
                continue;
            if (j > 2 && j - 1 >= start)
                filterItems.Add(getFilterItem(filterstr, start, j - 1 - start, isDataType, isType));
            start = j + 2;
        }
        // No mark follows the last piece, so it runs to the end of the text.
        if (start < filterstr.Length - 1)
            filterItems.Add(getFilterItem(filterstr, start, filterstr.Length - start, isDataType, isType));
    }

    public static FilterItem getFilterItem(string filterstr, int index, int count, bool isDataType, bool isType)
    {
        // The first word is the name and the second the value: "hp 5" asks for hp with 5 in its
        // text, "hp" for any value. Further words are dropped.
        var words = filterstr.Substring(index, count).Trim().Split(' ');
        return new() { IsDataType = isDataType, IsType = isType, Type = words[0].ToLower(), Filter = words.Length > 1 ? words[1].ToLower() : null };
    }

    static bool IsFoundBy(LogAttrItem line, FilterItem item)
    {
        if (item.IsType)
            return IsTypeOf(line, item.Type) && HasValue(line, item.Filter);
        if (item.IsDataType)
            return Has(line.DataType, item.Type) && HasValue(line, item.Filter);
        // A part without a mark may match the value, the name or the class, while marked parts
        // need both name and value.
        return HasValue(line, item.Filter) || IsTypeOf(line, item.Filter!) || Has(line.DataType, item.Filter!);
    }

    static bool IsTypeOf(LogAttrItem line, string text) =>
        Has(Enum.GetName(line.attrType), text) || Has(Enum.GetName(line.attrLocalType), text) || Has(Enum.GetName(line.attrModelType), text);

    static bool HasValue(LogAttrItem line, string? text) => string.IsNullOrEmpty(text) || Has(line.Message.ToString(), text);

    /// <summary>
    /// Only the name is lowered here, so the text must already be in lower case.
    /// </summary>
    static bool Has(string? name, string text) => (name ?? "").ToLowerInvariant().Contains(text, StringComparison.Ordinal);
}
