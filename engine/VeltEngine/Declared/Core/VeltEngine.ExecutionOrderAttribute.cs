/*
 * Class-only attribute that carries an integer order, read back through Order.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

[AttributeUsage(AttributeTargets.Class)] public sealed class ExecutionOrderAttribute(int order) : Attribute { public int Order => order; }
