/*
 * Named engine object that belongs to a scene, has a Transform and gives access to components by
 * type or class name.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public sealed class Scenode : VeltObject
{
    public Scenode(string name = "", params Type[] components) { }
    public Transform Transform => throw null!;
    public Scene Scene => throw null!;
    public int Layer { get; set; }
    /// <summary>
    /// Starts as an empty string, so a new node's tag is not null.
    /// </summary>
    public string Tag { get; set; } = "";
    public bool ActiveSelf => throw null!;
    public bool ActiveInHierarchy => throw null!;
    public void SetActive(bool on) => throw null!;
    public void SendMessage(string method, object? arg = null) => throw null!;
    public T AddComponent<T>() where T : Component => throw null!;
    public Component AddComponent(Type t) => throw null!;
    /// <summary>
    /// The constraint is class and not Component, so T may also be an interface.
    /// </summary>
    public T? GetComponent<T>() where T : class => throw null!;
    public Component? GetComponent(Type t) => throw null!;
    public Component? GetComponent(string className) => throw null!;
    /// <summary>
    /// NotNullWhen(true) lets the compiler treat c as non-null after a true result.
    /// </summary>
    public bool TryGetComponent<T>([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out T? c) where T : class => throw null!;
    /// <summary>
    /// Takes a list from the caller, so one list can be reused across calls.
    /// </summary>
    public void GetComponents<T>(List<T> into) => throw null!;
    public void GetComponentsInChildren<T>(bool includeInactive, List<T> into) => throw null!;
    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class => throw null!;
    public T? GetComponentInParent<T>(bool includeInactive = false) where T : class => throw null!;
}
