/*
 * Records a type that the marked class comes after; AllowMultiple lets a class name several.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)] public sealed class AfterAttribute(Type other) : Attribute { public Type Other => other; }
