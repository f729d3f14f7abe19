/*
 * Marks properties, private ones included, that Construction fills once the constructor has run.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
using VeltEngine.Container;
namespace VeltEngine.Container;

[AttributeUsage(AttributeTargets.Property)] public sealed class InjectAttribute : Attribute { }
