/*
 * Base for parts attached to a Scenode, with lookups for sibling, child and parent components.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public class Component : VeltObject
{
    public Scenode Scenode => throw null!;
    public Transform Transform => throw null!;
    /// <summary>
    /// The class constraint admits interfaces too; the result may be null.
    /// </summary>
    public T? GetComponent<T>() where T : class => throw null!;
    public Component? GetComponent(Type t) => throw null!;
    public Component? GetComponent(string className) => throw null!;
    /// <summary>
    /// The attribute tells the compiler that c is not null after a true result.
    /// </summary>
    public bool TryGetComponent<T>([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out T? c) where T : class => throw null!;
    /// <summary>
    /// Takes the caller's list, so one list can be reused between calls.
    /// </summary>
    public void GetComponents<T>(List<T> into) => throw null!;
    public void GetComponentsInChildren<T>(bool includeInactive, List<T> into) => throw null!;
    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class => throw null!;
    public T? GetComponentInParent<T>(bool includeInactive = false) where T : class => throw null!;
}
