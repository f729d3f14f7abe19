/*
 * Distinct AsyncOperation type for scene work, adding no members of its own.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public sealed class SceneOperation : AsyncOperation { }
