/*
 * Carries the name under which a profiled section is reported.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class ProfilingSampler(string name) { public string Name => name; }
