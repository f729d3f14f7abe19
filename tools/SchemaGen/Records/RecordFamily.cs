/*
 * Generates a partial C# type for each record of the families asked for, an interface for each
 * union whose base is no record, and, where a family has links, the code that moves shared parts
 * into pools and back. Write loads the schema and picks the families; Record then builds a type
 * from its attributes down to the methods that run after reading. The helpers that walk a line of
 * descent decide which interfaces, constructors and clone method a type gets, so they need the
 * whole family and not just the record.
 */
namespace SchemaGen;

/// <summary>
/// The records of stored assets in the form that MemoryPack's generator completes. Arguments are the families, as their
/// schemas are named; a project asks for those whose classes it gives their behaviour.
/// </summary>
static class RecordFamily
{
    public static void Write(string schema, string[] arguments, OutputFolder output)
    {
        var all = new RecordSchema(schema);
        foreach (var argument in arguments)
        {
            if (!all.Families.TryGetValue(argument, out var family))
                throw new InvalidOperationException($"there are no records '{argument}'; known are {string.Join(", ", all.Families.Keys)}");
            // The last argument turns on text sharing, which only the family called show gets;
            // strings of the others are marked WholeText.
            foreach (var record in family.Records)
                output.Write($"{record.Namespace}.{record.SimpleName}.cs", Record(record, family.Records, family.Unions, all, argument == "show"));
            if (family.Links.Length > 0)
            {
                output.Write("Orvex.ZGame.ZShowDataSourceRuntime.Links.cs", Links(family.Links));
                output.Write("Orvex.ZGame.ZShowDataSource.Links.cs", Authoring(family.Links));
            }
            // A union whose base is itself a record gets its tags in Record, on that type. Only
            // the remaining bases need an interface here, or one name would be declared twice.
            foreach (var union in family.Unions.Where(u => family.Records.All(r => r.Name != u.Base)))
                output.Write($"{union.Namespace}.{union.Base}.cs", Begin(union.Namespace).Line("[MemoryPackable]").Tags(union, all).Line($"public partial interface {union.Base};").ToString());
        }
    }

    static Source Begin(string place) => new Source().Line("using MemoryPack;").Line().Line($"namespace {place};").Line();

    static string Record(StoredRecord record, StoredRecord[] family, StoredUnion[] unions, RecordSchema schema, bool interned)
    {
        var source = Begin(record.Namespace);
        // Raw records carry a memory layout in place of a MemoryPack attribute: all members at
        // offset zero for an overlay, otherwise one after another without padding. Plain records
        // that are not raw get neither.
        if (record.Kind == "raw")
            source.Line(record.IsOverlay
                ? "[System.Runtime.InteropServices.StructLayout(System.Runtime.InteropServices.LayoutKind.Explicit)]"
                : "[System.Runtime.InteropServices.StructLayout(System.Runtime.InteropServices.LayoutKind.Sequential, Pack = 1)]");
        else if (!record.IsPlain)
            source.Line(record.IsTracked ? "[MemoryPackable(GenerateType.CircularReference)]" : "[MemoryPackable]");
        if (unions.FirstOrDefault(u => u.Base == record.Name) is { } union)
            source.Tags(union, schema);

        // What the engine stores in assets has to say so.
        source.Line("[Serializable]");

        var kind = record.Kind != "class" ? "struct" : record.HasValueEquality ? "record" : "class";
        // C# wants the base class before the interfaces, hence the order; a missing base is null
        // and OfType drops it. An interface is named only where Begins allows it, since
        // descendants inherit it.
        var parents = new[] { record.Base }.Concat(unions.Where(u => u.Begins(record, family)).Select(u => u.Base)).OfType<string>().Select(schema.FullName).ToArray();
        source.Line($"public {(record.IsAbstract ? "abstract " : "")}partial {kind} {record.Name}{(parents.Length > 0 ? " : " + string.Join(", ", parents) : "")}").Line("{");
        // The order of Members is the stored format: MemoryPack reads fields as they are declared,
        // and a tracked record takes the index as the explicit order that circular references
        // demand. Moving or removing a member in the schema shifts what the following ones are
        // read from.
        for (var i = 0; i < record.Members.Length; i++)
        {
            var (name, type) = record.Members[i];
            if (record.Holds(name) is { } numbers)
                source.Line($"/// <summary>A number of {numbers}.</summary>");
            if (record.IsTracked)
                source.Line($"[MemoryPackOrder({i})]");
            if (record.IsOverlay)
                source.Line("[System.Runtime.InteropServices.FieldOffset(0)]");
            // Plain records are not read by MemoryPack, so their strings need no formatter.
            if (type == "string" && !record.IsPlain)
                source.Line(interned ? "[SharedText]" : "[VeltEngine.WholeText]");
            // MemoryPack's generator refuses member types it cannot serialize by itself; this
            // attribute makes it accept the clip and leaves the formatter to be registered at run
            // time.
            if (type == "AnimationClip" || type.Contains("<AnimationClip>"))
                source.Line("[MemoryPackAllowSerialize]");
            // Read-only is tested first, so a name that is also listed under properties becomes a
            // getter. In pooled records a field that begins as new is written as null, because an
            // initializer would run in the reading constructor too and make parts that the pools
            // supply.
            if (record.ReadOnly.Contains(name))
                ReadOnly(source, name, type, schema);
            else if (record.Properties.Contains(name))
                source.Line($"public partial {schema.FullName(type)} {name} {{ get; set; }}");
            else
                source.Line(record.HasPooledParts(family) && record.IsNew(name) ? $"public {schema.FullName(type)} {name} = null!;" : Field(record, name, type, schema));
        }
        foreach (var (name, type) in record.Ignored)
            source.Line("[MemoryPackIgnore]").Line(Field(record, name, type, schema));
        if (record.HasPooledParts(family))
            Constructors(source, record);
        // The override relies on an ancestor with a read-only member of type Type, for which
        // ReadOnly writes the virtual property.
        if (record.TypeName != null)
            source.Line($"protected override string? TypeName => \"{record.TypeName}\";");
        if (record.NeverNull.Length > 0)
        {
            // MemoryPack calls this after it has filled the record, so a list stored as null is
            // empty by the time others see it.
            source.Line().Line("[MemoryPackOnDeserialized]").Line("void FillMissing()").Line("{");
            foreach (var name in record.NeverNull)
                source.Line($"{name} ??= [];");
            source.Line("}");
        }
        if (interned && !record.IsPlain)
            ShareTexts(source, record);
        Binding(source, record, family);
        return source.Line("}").ToString();
    }

    /// <summary>
    /// Single strings are shared through the attribute on their member; this adds a callback for
    /// texts in lists and for dictionary keys. A record with neither gets no callback.
    /// </summary>
    static void ShareTexts(Source source, StoredRecord record)
    {
        var lists = record.Members.Where(m => m.Type is "List<string>" or "string[]").ToArray();
        var keys = record.Members.Where(m => m.Type.StartsWith("Dictionary<string,", StringComparison.Ordinal)).ToArray();
        if (lists.Length + keys.Length == 0)
            return;
        source.Line().Line("[MemoryPackOnDeserialized]").Line("void ShareTexts()").Line("{");
        foreach (var (name, _) in lists)
            source.Line($"SharedTextFormatter.ShareAll({name});");
        // Keys cannot be replaced in place while a dictionary holds them, so the result is
        // assigned back, unlike the lists above.
        foreach (var (name, _) in keys)
            source.Line($"{name} = SharedTextFormatter.ShareKeys({name});");
        source.Line("}");
    }

    /// <summary>A record that is read gets its parts from the pools, so only new ones make their own.</summary>
    static void Constructors(Source source, StoredRecord record)
    {
        // Runs when code makes a new record, and creates the parts whose fields Record left null.
        source.Line().Line($"public {record.Name}()").Line("{");
        foreach (var (name, _) in record.Members.Where(m => record.IsNew(m.Name)))
            source.Line($"{name} = new();");
        // MemoryPack reads through this constructor and fits shareId to the member ShareId by
        // name. Each type hands the number to its base until the root stores it, and no parts are
        // made on the way.
        source.Line("}").Line().Line("[MemoryPackConstructor]")
            .Line($"protected {record.Name}(short shareId){(record.Base == null ? " => ShareId = shareId;" : " : base(shareId) { }")}");
    }

    /// <summary>Clones share the records of what they are made from.</summary>
    static void Binding(Source source, StoredRecord record, StoredRecord[] family)
    {
        var line = record.Line(family).ToArray();
        // Only the root's cloned flag counts. A record that adds no shared members of its own
        // writes nothing and keeps what it inherits.
        if (!line[^1].IsCloned || !Shared(record, family).Any())
            return;
        source.Line().Line($"public {(line.Length > 1 ? "override" : "virtual")} void SetResObject({line[^1].Name} source)").Line("{");
        // The parameter has the root's type throughout the line so that overrides match; the cast
        // makes the members of the derived record reachable.
        if (line.Length > 1)
            source.Line($"var from = ({record.Name})source;");
        // The override does not call its base, so it copies the shared members of the whole line,
        // the root's first. If the root holds X and its child Y, the child's method assigns X and
        // then Y.
        foreach (var name in line.Reverse().SelectMany(r => Shared(r, family)))
            source.Line($"{Source.Name(name)} = {(line.Length > 1 ? "from" : "source")}.{Source.Name(name)};");
        source.Line("}");
    }

    /// <summary>
    /// A member counts when its type is a record of this family whose root has a name ending in
    /// ResBase, so types derived from such a root count too. A list of such records does not, as
    /// its type is no record's name.
    /// </summary>
    static IEnumerable<string> Shared(StoredRecord record, StoredRecord[] family) =>
        record.Members.Where(m => family.FirstOrDefault(r => r.Name == m.Type)?.Line(family).Last().Name.EndsWith("ResBase", StringComparison.Ordinal) == true).Select(m => m.Name);

    /// <summary>The record and those it derives from, the nearest first.</summary>
    static IEnumerable<StoredRecord> Line(this StoredRecord? record, StoredRecord[] family)
    {
        // Stops when there is no base or the family does not hold it, so the last item is the
        // topmost record known here. A given record yields at least itself, which callers rely on
        // when they take the last.
        for (; record != null; record = family.FirstOrDefault(r => r.Name == record.Base))
            yield return record;
    }

    /// <summary>
    /// Decided at the root, so that a whole line of descent gets the reading constructor and each
    /// call to a base constructor finds its target.
    /// </summary>
    static bool HasPooledParts(this StoredRecord record, StoredRecord[] family) => record.Line(family).Last().Members.Any(m => m.Name == "ShareId");

    /// <summary>
    /// Undoes ShareData: each number is an index into its pool, and the record gets back the part
    /// found there. The pools must be filled before FillShareData runs; a null list is passed over.
    /// </summary>
    static string Links(StoredLink[] links)
    {
        var source = new Source().Line("namespace Orvex.ZGame;").Line().Line("partial class ZShowDataSourceRuntime").Line("{")
            .Line("/// <summary>Gives all records the shared parts that they name by number.</summary>")
            .Line("public void FillShareData(ZShowDataShare pools)").Line("{");
        foreach (var link in links)
        {
            source.Line($"foreach (var record in {link.List} ?? [])").Line("{")
                .Line("record.BaseShare = pools.BaseShare![record.BaseShareId];")
                .Line($"record.Share = pools.{link.Share}![record.ShareId];");
            if (link.Share2 != null)
                source.Line($"record.Share2 = pools.{link.Share2}![record.Share2Id];");
            source.Line("}");
        }
        source.Line("}").Line()
            .Line("/// <summary>The lists that there are, by the kind of their records.</summary>")
            .Line("public System.Collections.Generic.IEnumerable<(EShowDataAssetType Kind, ShowDataBase[] Records)> ListsByKind()").Line("{");
        // Links without a kind are left out, as there is no enumeration value to yield with their
        // list.
        foreach (var link in links.Where(l => l.Asset != null))
            source.Line($"if ({link.List} != null)").Line($"    yield return (EShowDataAssetType.{link.Asset}, {link.List});");
        return source.Line("}").Line("}").ToString();
    }

    /// <summary>What turns lists that people edit into what the client reads.</summary>
    static string Authoring(StoredLink[] links)
    {
        // Writes the authoring side: ToRuntime makes the arrays, ShareData takes the parts out of
        // their records, and FillAll passes the pools on. The arrays hold the very records of the
        // lists, so what ShareData changes is changed in both.
        var source = new Source().Line("namespace Orvex.ZGame;").Line().Line("partial class ZShowDataSource").Line("{")
            .Line("/// <summary>The same records in arrays; lists without records have none.</summary>")
            .Line("public ZShowDataSourceRuntime ToRuntime()").Line("{").Line("var runtime = new ZShowDataSourceRuntime();");
        // DataCnt counts lists that have records, not the records: of three lists with one empty
        // it becomes 2 higher, and the empty one's array stays unset.
        foreach (var link in links)
            source.Line($"if ({link.List}!.Count > 0)").Line("{").Line($"runtime.{link.List} = [.. {link.List}];").Line("runtime.DataCnt++;").Line("}");
        source.Line("return runtime;").Line("}").Line("}").Line().Line("partial class ZShowDataAssets").Line("{");
        foreach (var link in links)
            source.Line($"public System.Collections.Generic.List<{link.Record}> {link.Accessor} => source.{link.List}!;");
        source.Line("}").Line().Line("partial class ZShowDataSourceRuntime").Line("{")
            .Line("/// <summary>Moves all shared parts into the pools; the records keep their numbers.</summary>")
            .Line("internal void ShareData(ShowDataPools pools)").Line("{");
        foreach (var link in links)
        {
            // The right side of each tuple is evaluated before anything is assigned, so a part is
            // in its pool before the record lets go of it.
            source.Line($"foreach (var record in {link.List} ?? [])").Line("{")
                .Line("(record.BaseShareId, record.BaseShare) = (pools.Add(nameof(ZShowDataShare.BaseShare), record.BaseShare!), null!);")
                .Line($"(record.ShareId, record.Share) = (pools.Add(nameof(ZShowDataShare.{link.Share}), record.Share!), null!);");
            if (link.Share2 != null)
                source.Line($"(record.Share2Id, record.Share2) = (pools.Add(nameof(ZShowDataShare.{link.Share2}), record.Share2!), null!);");
            source.Line("}");
        }
        source.Line("}").Line("}").Line().Line("partial class ShowDataPools").Line("{")
            .Line("void FillAll(ZShowDataShare share)").Line("{");
        // Several links may name the same pool, and Distinct leaves one Fill call for it.
        // BaseShare is used by all links without being named in them, so it is put in front.
        foreach (var pool in links.SelectMany(link => new[] { link.Share, link.Share2 }).OfType<string>().Distinct().Prepend("BaseShare"))
            source.Line($"Fill(nameof(ZShowDataShare.{pool}), ref share.{pool});");
        return source.Line("}").Line("}").ToString();
    }

    static string Field(StoredRecord record, string name, string type, RecordSchema schema)
    {
        // A reference without a default is null until set and is therefore written nullable: a
        // string member gives string?, while one with a default gives string and an initializer.
        var value = record.Default(name);
        return $"public {schema.FullName(type)}{(value == null && schema.IsReference(type) ? "?" : "")} {Source.Name(name)}{(value is { } v ? " = " + DefaultValue.Write(v, type, schema) : "")};";
    }

    /// <summary>Members that are stored for others to see, and mean nothing when read.</summary>
    static void ReadOnly(Source source, string name, string type, RecordSchema schema)
    {
        // A member of type Type answers with the virtual TypeName, which records that have a type
        // name override. Others ask a partial method; where it has no body C# drops the call and
        // the getter returns the type's default.
        if (type == "Type")
            source.Line($"public string? {name} => TypeName;").Line().Line("protected virtual string? TypeName => null;");
        else
            source.Line($"public {schema.FullName(type)} {name}").Line("{").Line("get").Line("{").Line($"var value = default({schema.FullName(type)});")
                .Line($"Read{name}(ref value);").Line("return value;").Line("}").Line("}").Line().Line($"partial void Read{name}(ref {schema.FullName(type)} value);");
    }

    /// <summary>
    /// MemoryPack stores the number ahead of the object to tell its type, so a number must keep its
    /// type for as long as stored data uses it.
    /// </summary>
    static Source Tags(this Source source, StoredUnion union, RecordSchema schema)
    {
        foreach (var (tag, type) in union.Tags)
            source.Line($"[MemoryPackUnion({tag}, typeof({schema.FullName(type)}))]");
        return source;
    }

    /// <summary>Whether the record is the first in its line of descent to belong to the interface.</summary>
    static bool Begins(this StoredUnion union, StoredRecord record, StoredRecord[] family)
    {
        // The base of a union must not derive from itself, and a record without a tag does not
        // belong.
        if (union.Base == record.Name || !Has(record))
            return false;
        // An ancestor that has a tag, or is the base, already brings the union's type in. If a
        // parent and its child are both tagged, only the parent names it.
        for (var r = Parent(record); r != null; r = Parent(r))
            if (Has(r) || r.Name == union.Base)
                return false;
        return true;

        bool Has(StoredRecord r) => union.Tags.Any(t => t.Type == r.Name);
        StoredRecord? Parent(StoredRecord r) => family.FirstOrDefault(p => p.Name == r.Base);
    }
}
