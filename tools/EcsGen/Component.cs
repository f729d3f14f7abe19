/*
 * Reads once from a component's symbol what code for its storage depends on: its attributes,
 * whether it is disposable, and the names of its field and value.
 */
using Microsoft.CodeAnalysis;

namespace EcsGen;

/// <summary>What a component type declares, and its slot in a storage.</summary>
sealed class Component(INamedTypeSymbol type, int slot)
{
    const string Framework = "Orvex.ZGame.Pure.";

    public int Slot => slot;
    public string Type { get; } = type.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat);
    public bool IsNotified { get; } = Declaration(type, "NotifyChangedAttribute") != null;
    public bool IsDisposable { get; } = type.AllInterfaces.Any(i => i.SpecialType == SpecialType.System_IDisposable);

    /// <summary>Each relation that the component is copied for.</summary>
    public int[] SyncTypes { get; } = Declaration(type, "AttrSyncAttribute") is { } sync
        ? [.. Enumerable.Range(0, 31).Select(bit => 1 << bit).Where(bit => ((int)sync.ConstructorArguments[0].Value! & bit) != 0)]
        : [];

    /// <summary>
    /// In slot 3 a notified component has the field _wrapper3 and the value _wrapper3.Value; for
    /// others both are _value3.
    /// </summary>
    public string Field => (IsNotified ? "_wrapper" : "_value") + slot;
    public string Value => IsNotified ? Field + ".Value" : Field;
    public string Accessor => $"{Framework}IPureComponentAccessor<{Type}>";

    static AttributeData? Declaration(INamedTypeSymbol type, string name) =>
        type.GetAttributes().FirstOrDefault(a => a.AttributeClass?.ToDisplayString() == Framework + name);
}
