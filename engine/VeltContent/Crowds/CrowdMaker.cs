/*
 * Reaches the program's own crowd writers by reflection, so that content is written by the code
 * that belongs to it. Each function is looked up on first use and kept as a typed delegate.
 * Callers have to ask Exists first, since the lookups take types and methods for granted.
 */
using System.Text.Json;
using VeltEngine;
using VeltEngine.Entities;

namespace VeltContent.Crowds;

/// <summary>The program writes the files of its crowds itself: here are its functions for it.</summary>
static class CrowdMaker
{
    /// <summary>
    /// These delegates must match the program's methods in parameter and return types, or binding
    /// fails; the names inside the tuples do not count.
    /// </summary>
    public delegate byte[] RigWriter(string name, (string Name, int Parent, LocalTransform Place)[] bones, Dictionary<string, string>? human);
    public delegate byte[] ControllerWriter(int layers, int firstAdditive, string[]?[] masks);
    public delegate byte[] ClipWriter(string name, float length, bool isLooping, float referenceTime, (string Bone, int Part, CurveKey[][] Curves)[] tracks);
    public delegate byte[] StatesWriter(string name, JsonElement template, Func<string, (float Length, bool IsLooping)> clipOf);

    public delegate byte[] SpringWriter(string name, (string? On, float Rate, float Weight, Vector3 Force, int Axis, (string? Name, int Parent, LocalTransform Place, float[] Values)[] Bones, int[] Colliders)[] chains,
        (string Bone, Vector3 From, Vector3 To, float Radius, bool IsPlane, bool IsInside)[] colliders);

    const string Files = "Orvex.ZGame.CrowdFiles", States = "Orvex.ZGame.CrowdStates";

    /// <summary>
    /// The answer is kept for good, so the code folder must be set before anybody asks. It vouches
    /// for the two types, not for their methods.
    /// </summary>
    static readonly Lazy<bool> exists = new(() => TypeOf(Files) != null && TypeOf(States) != null);
    static readonly Lazy<RigWriter> rig = new(() => Find<RigWriter>(Files, "Rig"));
    static readonly Lazy<ControllerWriter> controller = new(() => Find<ControllerWriter>(Files, "Controller"));
    static readonly Lazy<ClipWriter> clip = new(() => Find<ClipWriter>(Files, "Clip"));
    static readonly Lazy<SpringWriter> springs = new(() => Find<SpringWriter>(Files, "Springs"));
    static readonly Lazy<StatesWriter> states = new(() => Find<StatesWriter>(States, "Build"));

    /// <summary>A build of few assets may lack the program's classes.</summary>
    public static bool Exists => exists.Value;

    public static RigWriter Rig => rig.Value;
    public static ControllerWriter Controller => controller.Value;
    public static ClipWriter Clip => clip.Value;
    public static SpringWriter Springs => springs.Value;
    public static StatesWriter Template => states.Value;

    /// <summary>
    /// Asking for the assemblies loads the code folder if that is still to be done. The first
    /// assembly that has the type wins.
    /// </summary>
    static Type? TypeOf(string name) => CodeFolder.Assemblies.Select(assembly => assembly.GetType(name)).FirstOrDefault(type => type != null);

    /// <summary>
    /// Finds public methods only, and the name must not be overloaded. It binds without an object,
    /// so the method has to be static.
    /// </summary>
    static T Find<T>(string type, string method) where T : Delegate => TypeOf(type)!.GetMethod(method)!.CreateDelegate<T>();
}
