/*
 * InProgress is zero, so an unset value reads as unfinished.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine;

public enum WebResult { InProgress, Success, ConnectionError, ProtocolError, DataError }
