/*
 * Turns the attributes of an entity or model into readable lines, one for each key that is set.
 * GetCurAttrs goes through the collection and reuses or rents a line, getCurAttrItem sorts the key
 * and finds the value by reflection, and getValue appends its text through TextOf. The lines stay
 * in the caller's dictionary and are refilled by the next call. The cache of classes has no lock,
 * so calls must not run at the same time.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text;
using Newtonsoft.Json;
using Orvex.ZGame;
using Zproto;

namespace Orvex.Development;

/// <summary>Makes lines of attributes, and finds those that a search asks for.</summary>
public static partial class AttrDebugViewUtils
{
    /// <summary>
    /// The top two bits of a key tell its sort: 5 is a common attribute, 0x80000005 local number 5
    /// and 0xC0000005 model number 5.
    /// </summary>
    const uint LocalFlag = 0x80000000, ModelFlags = 0xC0000000, ModelBit = 0x40000000;

    /// <summary>By the attribute's class: what it is called, and its value.</summary>
    static readonly Dictionary<Type, (string Name, PropertyInfo? Value)> kinds = [];

    /// <param name="isModel">leaves out what is no attribute of models</param>
    public static void GetCurAttrs(OrderedDictionary<uint, LogAttrItem> cacheDict, ZAttrCollection? attrCollection, bool isModel)
    {
        if (attrCollection == null || !attrCollection.GetCacheSlim().IsValid)
            return;
        foreach (var (key, value) in attrCollection.GetCacheSlim())
        {
            if (!checkAttrValid(key, isModel) || !attrCollection.IsSet(key))
                continue;
            // A line is rented only when its key is first met. Lines of keys that are no longer
            // set are left untouched.
            if (!cacheDict.TryGetValue(key, out var item))
                cacheDict[key] = item = LogAttrItem.Rent();
            getCurAttrItem(key, value, item);
        }
    }

    public static bool checkAttrValid(uint key, bool isModel) => !isModel || (key & ModelBit) != 0;

    public static void getCurAttrItem(uint key, IAttrBase value, LogAttrItem viewerItem)
    {
        // Model keys are also above LocalFlag, so they must be tested first; otherwise 0xC0000005
        // would be taken for local number 0x40000005.
        if (key >= ModelFlags)
            (viewerItem.IsModelType, viewerItem.attrModelType) = (true, (EAttrModelType)(key - ModelFlags));
        else if (key >= LocalFlag)
            (viewerItem.IsLocalType, viewerItem.attrLocalType) = (true, (EAttrLocalType)(key - LocalFlag));
        else
            (viewerItem.IsAttrType, viewerItem.attrType) = (true, (EAttrType)key);
        var (name, held) = KindOf(value.GetType());
        viewerItem.DataType = name;
        // Lines are reused, and without this the texts of earlier calls would pile up.
        viewerItem.Message.Clear();
        if (held != null)
            getValue(held.GetValue(value), viewerItem);
    }

    /// <summary>
    /// Nested lists are flattened: 1 and 2 give "1 , 2 , ", an empty list gives nothing and null
    /// gives "Null , ". A string is kept whole, though it could be enumerated too.
    /// </summary>
    public static void getValue(object? value, LogAttrItem viewerItem)
    {
        if (value is IEnumerable elements and not string)
            foreach (var element in elements)
                getValue(element, viewerItem);
        else
            viewerItem.Message.Append(TextOf(value)).Append(" , ");
    }

    /// <summary>
    /// The order of cases matters, as the special ones must come before the general ones. Other
    /// structs show their fields joined by "=", so a key-value pair of 3 and 7 reads "3=7". A bool
    /// is kept out because its only field is again a bool, which would never end.
    /// </summary>
    static string TextOf(object? value) => value switch
    {
        null => "Null",
        IBufferMessage message => TextOf(message),
        MoveContext move => move.moveMode.ToString(),
        SingleWearData wear => wear.FashionID.ToString(CultureInfo.InvariantCulture),
        Quaternion q => TextOf(q, q.EulerAngles),
        AnimBaseData data => TextOf(data.states, data.clipNames),
        AnimUpperData data => TextOf(data.states, data.clipNames),
        IFormattable number => number.ToString(null, CultureInfo.InvariantCulture),
        // The engine's own, as vectors and colours, read well as they are.
        ValueType and not bool when value.GetType().Assembly != typeof(Vector3).Assembly =>
            string.Join('=', value.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Select(field => TextOf(field.GetValue(value)))),
        _ => value.ToString() ?? "",
    };

    static string TextOf(Quaternion q, Vector3 angles)
    {
        return string.Create(CultureInfo.InvariantCulture, $"({q.X:F5}, {q.Y:F5}, {q.Z:F5}, {q.W:F5})=>({Positive(angles.X):F2}, {Positive(angles.Y):F2}, {Positive(angles.Z):F2})");

        // Brings -90 to 270 and 370 to 10.
        static float Positive(float degrees) => (degrees + 360) % 360;
    }

    static string TextOf(IBufferMessage message)
    {
        // A message that can't be serialized gets a substitute text, so the remaining lines are
        // still made.
        try
        {
            return JsonConvert.SerializeObject(message);
        }
        catch (Exception)
        {
            return $"type tostring error:{message.GetType().Name} value:{message}";
        }
    }

    static string TextOf<T>(IReadOnlyCollection<T> states, IReadOnlyCollection<string> clips)
    {
        // Clip names appear only when there are no states. Each entry is followed by a comma, as
        // in "AnimData:[Run,]".
        var text = new StringBuilder("AnimData:[");
        if (states.Count > 0)
            foreach (var state in states)
                text.Append(state).Append(',');
        else
            foreach (var clip in clips)
                text.Append(clip).Append(',');
        return text.Append(']').ToString();
    }

    /// <summary>All attributes of one sort go by the name of their common class.</summary>
    static (string Name, PropertyInfo? Value) KindOf(Type type)
    {
        if (kinds.TryGetValue(type, out var kind))
            return kind;
        var named = type;
        // Climbs to the class directly below WatchedAttr or object, whose name is shown. The Value
        // property is still taken from the actual class, and a missing one is remembered as null.
        while (named.BaseType is { } parent && parent != typeof(WatchedAttr) && parent != typeof(object))
            named = parent;
        return kinds[type] = (named.Name, type.GetProperty("Value"));
    }
}
