/*
 * Log severities, numbered from Log = 0 up to Exception = 3.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public enum LogKind { Log, Warning, Error, Exception }
