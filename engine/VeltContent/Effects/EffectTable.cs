/*
 * Writes one binary table with a record for each effect template that has a binder: hash of the
 * address, start of its distances, duration and a mask of empty grades. Build goes through the
 * templates under "effect/", collects the distances in a list that the records share, appends that
 * list after the last record and finally fills in the count at the front.
 */
using VeltContent.Bundles;
using VeltContent.Sources;
using VeltContent.Templates;
using VeltEngine;

namespace VeltContent.Effects;

/// <summary>How long each effect lives and how far its grades show, so that nobody has to load one to know.</summary>
sealed class EffectTable() : ContentSource(Name, Name)
{
    public const string Root = "effect/";
    const string Name = "bin/effect/effectassetconfigdata";

    public override IEnumerable<(string, AssetKind)> Assets => [(Name, AssetKind.Text)];

    public override IEnumerable<BuiltAsset> Build(SourceView build)
    {
        var records = new MemoryStream();
        using var into = new BinaryWriter(records);
        var distances = new List<float>();
        var groups = new Dictionary<string, int>();
        var count = 0;
        // Keeps room for the number of records, which is known only after the loop because
        // templates without a binder are skipped.
        into.Write(0);
        // Ordinal order makes the table independent of the order in which All yields the
        // templates.
        foreach (var template in build.All<TemplateSource>().Where(template => template.Kind == AssetKind.Template && template.Address.StartsWith(Root, StringComparison.Ordinal)).OrderBy(template => template.Address, StringComparer.Ordinal))
        {
            var root = template.Read(build);
            if (EffectParts.BinderOf(root) is not { } binder)
                continue;
            count++;
            into.Write(build.HashOf(template.Address));
            into.Write(GroupOf(DistancesOf(binder, root), groups, distances));
            try
            {
                into.Write(EffectLife.Of(root));
            }
            catch (FormatException e)
            {
                throw new ContentException(template.File, e.Message);
            }
            into.Write(EmptyGrades(root));
            into.Write((byte)0);
        }
        into.Write(distances.Count);
        distances.ForEach(into.Write);
        records.Position = 0;
        // Overwrites the four bytes reserved at the start; ToArray takes the whole stream whatever
        // its position.
        into.Write(count);
        return [new(Name, AssetKind.Text, records.ToArray())];
    }

    static float[] DistancesOf(TemplateComponent binder, TemplateNode root) =>
        binder.Fields.TryGetValue("gradeDistances_", out var own) ? [.. own.Value.EnumerateArray().Select(number => number.GetSingle())]
        : EffectParts.UsualDistances[..EffectParts.GradesOf(root).Length];

    /// <summary>Effects with the same distances share them; before them stands how many they are.</summary>
    static int GroupOf(float[] own, Dictionary<string, int> groups, List<float> all)
    {
        // The result is an index into the shared list: a first effect with [64, 48] gets 0 and
        // fills three entries, so the next new row starts at 3.
        var key = string.Join(' ', own);
        if (groups.TryGetValue(key, out var known))
            return known;
        groups[key] = all.Count;
        // The length goes in as raw integer bits, not as a converted float, so a reader must take
        // this entry as an int.
        all.Add(BitConverter.Int32BitsToSingle(own.Length));
        all.AddRange(own);
        return groups[key];
    }

    static byte EmptyGrades(TemplateNode root)
    {
        var grades = EffectParts.GradesOf(root);
        var empty = 0;
        // Bit i stands for grade i, set when the grade is missing or has no children: if only
        // "low" and "high" have some, the mask is 1 + 4 + 16 = 21.
        for (var i = 0; i < EffectParts.GradeNames.Length; i++)
            if (i >= grades.Length || grades[i] is not { Children.Count: > 0 })
                empty |= 1 << i;
        return (byte)empty;
    }
}
