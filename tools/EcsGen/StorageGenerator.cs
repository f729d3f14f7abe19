/*
 * Runs inside the compiler and adds one source for each class that derives, directly or through
 * other classes, from ZPureComponentStorage. Initialize picks the candidates, first by syntax and
 * then by symbol, and has Write compose the whole text within the transform, so that the later
 * steps pass on plain strings instead of symbols. Write makes a Component of each matching
 * attribute and prints the partial storage class followed by its notifier. The slot of a component
 * ties the two together, since the storage calls the notifier's publishers by that number.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace EcsGen;

/// <summary>Writes the fields, accessors and hooks of every component storage, and its notifier, from the components that it declares.</summary>
[Generator]
public sealed class StorageGenerator : IIncrementalGenerator
{
    const string Root = "ZPureComponentStorage";

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // The first test sees syntax alone and keeps the costly symbol lookup to few nodes. A
        // storage therefore needs a base list and "Storage" in its own name, or it gets no source.
        var storages = context.SyntaxProvider.CreateSyntaxProvider(
            static (node, _) => node is ClassDeclarationSyntax { BaseList: not null } c && c.Identifier.ValueText.Contains("Storage"),
            static (found, cancel) => found.SemanticModel.GetDeclaredSymbol(found.Node, cancel) is INamedTypeSymbol type && IsStorage(type)
                ? (Name: $"{type.ContainingNamespace}.{type.Name}", Text: Write(type))
                : default);
        // A rejected class comes through as a default tuple, which is recognised by its null name.
        context.RegisterSourceOutput(storages.Where(s => s.Name != null), static (output, storage) => output.AddSource(storage.Name + ".g.cs", storage.Text));
    }

    static bool IsStorage(INamedTypeSymbol type)
    {
        // The walk starts at the base, so the root class itself is not a storage. Only the simple
        // name is compared, without the namespace.
        for (var t = type.BaseType; t != null; t = t.BaseType)
            if (t.Name == Root)
                return true;
        return false;
    }

    static string Write(INamedTypeSymbol storage)
    {
        // Slots count the matching attributes only: component A, some other attribute, then
        // component B gives slots 0 and 1.
        var components = storage.GetAttributes()
            .Where(a => a.AttributeClass is { Name: "AddPureComponentAttribute", TypeArguments.Length: 1 })
            .Select((a, slot) => new Component((INamedTypeSymbol)a.AttributeClass!.TypeArguments[0], slot))
            .ToArray();
        var notified = components.Where(c => c.IsNotified).ToArray();
        var notifier = storage.Name + "__Notifier";
        var text = new Source(Source.Header)
            .Line("using Orvex.ZGame.Pure;").Line("using Tiderun;").Line("using VeltEngine.Container;").Line()
            .Line($"namespace {storage.ContainingNamespace};").Line();

        // The accessors are the interfaces that the class implements explicitly below; without
        // components even the colon has to go.
        text.Line($"partial class {storage.Name}{(components.Length > 0 ? " : " + string.Join(", ", components.Select(c => c.Accessor)) : "")}").Line("{");
        foreach (var c in components)
            text.Line(c.IsNotified ? $"ZPureNotifyComponentWrapper<{c.Type}> {c.Field};" : $"{c.Type} {c.Field};");
        // The cast with "as" makes a missing notifier and one of another type end in the same
        // exception.
        if (notified.Length > 0)
            text.Line().Line($"static {notifier} Notifier => ZPureComponentStorageNotifierRegistry<{storage.Name}>.Notifier as {notifier}")
                .Line($"    ?? throw new System.InvalidOperationException(\"{storage.Name} has no notifier: the game scope is not built.\");");
        foreach (var c in components)
        {
            // The value is returned by reference, so a write through the interface lands in the
            // storage's own field.
            text.Line().Line($"ref {c.Type} {c.Accessor}.Value => ref {c.Value};");
            if (!c.IsNotified)
                continue;
            text.Line($"void {c.Accessor}.OnChanged(WriteNotify notifyType)").Line("{")
                .Line("var notifier = Notifier;")
                .Line($"{c.Field}.OnChanged(Entity, this, notifyType, notifier.Publisher{c.Slot}, notifier.WriteDelayPublisher);")
                .Line("}")
                .Line($"void {c.Accessor}.AfterNotify() => {c.Field}.Core.SubPendingCounter();");
        }

        if (components.Length > 0)
        {
            // The base is created before the fields are reset and, in OnDestroy, destroyed after
            // them.
            text.Line().Line("public override void OnCreate()").Line("{").Line("base.OnCreate();");
            foreach (var c in components)
                text.Line($"{c.Field} = default;");
            text.Line("}");

            text.Line().Line("public override void OnDestroy()").Line("{");
            foreach (var c in components)
            {
                // Dispose must come before the reset, which would overwrite the value to be
                // disposed.
                if (c.IsDisposable)
                    text.Line($"{c.Value}.Dispose();");
                text.Line($"{c.Field} = default;");
            }
            text.Line("base.OnDestroy();").Line("}");
        }

        var synced = components.Where(c => c.SyncTypes.Length > 0).ToArray();
        if (synced.Length > 0)
        {
            text.Line().Line("public override void SyncAttr(ZPureEntity pureEntity, int syncType, WriteNotify writeNotify)").Line("{")
                .Line("base.SyncAttr(pureEntity, syncType, writeNotify);");
            // Sync types 3 and 7 give "syncType is 3 or 7 && ...", where the pattern binds tighter
            // than &&. The braces limit the writer, which is disposed right after the value is
            // set.
            foreach (var c in synced)
                text.Line($"if (syncType is {string.Join(" or ", c.SyncTypes)} && pureEntity.PureComponents.Has<{c.Type}>())").Line("{")
                    .Line($"using var writer = pureEntity.PureComponents.Write<{c.Type}>(writeNotify);")
                    .Line($"writer.Value = {c.Value};").Line("}");
            text.Line("}");
        }
        text.Line("}").Line();

        text.Line($"/// <summary>The publishers of <see cref=\"{storage.Name}\"/>, numbered by slot.</summary>")
            .Line($"public sealed class {notifier} : IPureComponentStorageNotifier").Line("{")
            .Line("[Inject] public IPublisher<ZPureWriteDelayEvent> WriteDelayPublisher { get; set; } = null!;");
        // Numbers can have gaps: if slots 0 and 2 are notified, the notifier has Publisher0 and
        // Publisher2, the names that OnChanged uses.
        foreach (var c in notified)
            text.Line($"[Inject] public IPublisher<PureComponentChangedEvent<{c.Type}>> Publisher{c.Slot} {{ get; set; }} = null!;");
        return text.Line("}").ToString();
    }
}
