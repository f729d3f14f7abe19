/*
 * Contract for indexed transform work; ref lets Execute change the caller's TransformAccess.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public interface ITransformJob { void Execute(int index, ref TransformAccess t); }
