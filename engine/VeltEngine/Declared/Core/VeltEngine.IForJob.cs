/*
 * Contract for a job whose work is addressed by integer index.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public interface IForJob { void Execute(int index); }
