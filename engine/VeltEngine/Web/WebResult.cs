/*
 * InProgress is the default value, so Result starts with it.
 */
namespace VeltEngine;

public enum WebResult { InProgress, Success, ConnectionError, ProtocolError, DataError }
