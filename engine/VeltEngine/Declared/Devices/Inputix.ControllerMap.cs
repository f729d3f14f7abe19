/*
 * Holds element-to-action assignments and converts them to and from XML; FromXml needs the
 * controller kind as well as the text.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public sealed class ControllerMap { public string ToXml() => throw null!; public static ControllerMap FromXml(ControllerKind kind, string xml) => throw null!; public IReadOnlyList<ElementAssignment> Elements => throw null!; public bool Conflicts(ControllerMap m) => throw null!; public bool Create(ElementAssignment a) => throw null!; }
