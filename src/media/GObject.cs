/*
 * Wraps GObject and GStreamer calls so that callers deal in texts, numbers and dictionaries
 * instead of GValues. The property getters share one pattern: a zeroed GValue is filled, read,
 * then unset, so whatever must outlive the unset is copied or referenced first. Emit goes the
 * other way: SetArgument fills GValues from managed arguments, and the signal's result is read
 * back. Read walks a structure's fields and calls itself for nested structures.
 */
using System.Runtime.InteropServices;
using static Media.Native;

namespace Media;

/// <summary>What GStreamer's objects are asked: signals, properties, texts, structures.</summary>
static unsafe class GObject
{
    // The fundamental types' numbers
    const nuint None = 1 << 2, Bool = 5 << 2, Int = 6 << 2, UInt = 7 << 2, Long = 8 << 2, ULong = 9 << 2, Int64 = 10 << 2, UInt64 = 11 << 2,
        Enum = 12 << 2, Float = 14 << 2, Double = 15 << 2, String = 16 << 2, Boxed = 18 << 2, Object = 20 << 2;

    public static string Text(nint utf8) => Marshal.PtrToStringUTF8(utf8) ?? "";

    /// <summary>
    /// For strings the caller owns. A borrowed one goes through Text instead, because freeing it
    /// here would pull it from under its owner.
    /// </summary>
    public static string TakeText(nint utf8)
    {
        var text = Text(utf8);
        g_free(utf8);
        return text;
    }

    public static string TakeError(nint error)
    {
        if (error == 0)
            return "unknown error";
        // ErrorText reads at offset 8, past the four-byte domain and the four-byte code. The text
        // has to be copied before the error that owns it is freed.
        var text = ErrorText(error);
        g_error_free(error);
        return text;
    }

    /// <summary>The message of a GError, which is a domain, a code and a text.</summary>
    public static string ErrorText(nint error) => Text(Marshal.ReadIntPtr(error, 8));

    public static int GetEnum(nint target, string property)
    {
        GValue value = default;
        g_object_get_property(target, property, &value);
        var number = (int)value.Data;
        g_value_unset(&value);
        return number;
    }

    public static string GetText(nint target, string property)
    {
        GValue value = default;
        g_object_get_property(target, property, &value);
        // The string belongs to the GValue, so it is copied before the unset frees it. A null
        // property gives an empty text.
        var text = Text((nint)value.Data);
        g_value_unset(&value);
        return text;
    }

    /// <summary>An object property, with a reference of our own.</summary>
    public static nint GetObject(nint target, string property)
    {
        GValue value = default;
        g_object_get_property(target, property, &value);
        // The unset drops the GValue's own reference, so ours must be taken before it; the caller
        // releases it later. An empty property gives 0.
        var result = g_value_dup_object(&value);
        g_value_unset(&value);
        return result;
    }

    /// <summary>Reads a property that holds a boxed value; null when it holds none.</summary>
    public static T? ReadBoxed<T>(nint target, string property, Func<nint, T> read) where T : class
    {
        GValue value = default;
        g_object_get_property(target, property, &value);
        var boxed = g_value_get_boxed(&value);
        // The boxed value lives only until the unset, so the reader must copy what it needs and
        // not keep the pointer.
        var result = boxed == 0 ? null : read(boxed);
        g_value_unset(&value);
        return result;
    }

    /// <summary>A structure's field that holds a boxed value.</summary>
    public static nint BoxedField(nint structure, string field) => g_value_get_boxed(gst_structure_get_value(structure, field));

    /// <summary>Emits an action signal. An argument is a pointer (object or boxed value), a number, a text or null, as the signal's own parameters ask.</summary>
    public static nint Emit(nint instance, string signal, params ReadOnlySpan<object?> arguments)
    {
        // An instance begins with a pointer to its class, and a class begins with its type number,
        // so two reads give the actual type.
        var type = *(nuint*)*(nint*)instance;
        var id = g_signal_lookup(signal, type);
        if (id == 0)
            throw new MissingMethodException("GStreamer has no signal " + signal);
        g_signal_query(id, out var query);
        // Slot 0 is the instance: a signal with two arguments needs three values, and argument 0
        // lands in slot 1.
        var count = arguments.Length + 1;
        var values = stackalloc GValue[count];
        // g_value_init accepts only zeroed memory, which stackalloc does not promise.
        new Span<GValue>(values, count).Clear();
        g_value_init(values, type);
        g_value_set_instance(values, instance);
        for (var i = 1; i < count; i++)
        {
            var parameter = Plain(query.Parameters[i - 1]);
            g_value_init(values + i, parameter);
            SetArgument(values + i, parameter, arguments[i - 1]);
        }

        // For a signal without a result the type stays 0; then null is passed to the emission,
        // nothing is read, and the answer is 0.
        GValue result = default;
        if (Plain(query.Result) != None)
            g_value_init(&result, Plain(query.Result));
        g_signal_emitv(values, id, 0, result.Type == 0 ? null : &result);
        nint answer = 0;
        if (result.Type != 0)
        {
            // An object gets an extra reference that the caller must release, since the unset
            // drops the first.
            answer = g_type_fundamental(result.Type) == Object ? g_value_dup_object(&result) : (nint)result.Data;
            g_value_unset(&result);
        }
        for (var i = 0; i < count; i++)
            g_value_unset(values + i);
        return answer;
    }

    /// <summary>A structure as a dictionary; structures inside it become dictionaries too.</summary>
    public static Dictionary<string, object> Read(nint structure)
    {
        var fields = new Dictionary<string, object>();
        for (uint i = 0; i < gst_structure_n_fields(structure); i++)
        {
            var name = Text(gst_structure_nth_field_name(structure, i));
            var value = gst_structure_get_value(structure, name);
            // A structure is itself a boxed type, so it must be recognised before the switch,
            // which would serialize it to text. 32-bit numbers are cast to their own width first:
            // an unsigned 4294967295 stays that, where a cast to int would make it -1.
            fields[name] = value->Type == gst_structure_get_type() ? Read(g_value_get_boxed(value)) : g_type_fundamental(value->Type) switch
            {
                Bool => (int)value->Data != 0,
                Int or Enum => (long)(int)value->Data,
                UInt => (long)(uint)value->Data,
                Long or Int64 or ULong or UInt64 => value->Data,
                Double => BitConverter.Int64BitsToDouble(value->Data),
                Float => (double)BitConverter.Int32BitsToSingle((int)value->Data),
                String => Text((nint)value->Data),
                _ => TakeText(gst_value_serialize(value)),
            };
        }
        return fields;
    }

    /// <summary>
    /// Expects a value already initialised with this type; Emit does that just before.
    /// </summary>
    static void SetArgument(GValue* value, nuint type, object? argument)
    {
        switch (argument)
        {
            // The value stays as g_value_init left it, which is null for a pointer type.
            case null or (nint)0:
                break;
            case string text:
                g_value_set_string(value, text);
                break;
            // A bare pointer does not tell what it points to, so the parameter's type decides:
            // boxed values are copied, objects are referenced.
            case nint pointer when g_type_fundamental(type) == Boxed:
                g_value_set_boxed(value, pointer);
                break;
            case nint pointer:
                g_value_set_instance(value, pointer);
                break;
            case uint number:
                value->Data = number;
                break;
            case int number:
                value->Data = number;
                break;
            default:
                throw new ArgumentException("not a signal's argument: " + argument.GetType());
        }
    }

    // Bit 0 says only how the value may be copied.
    static nuint Plain(nuint type) => type & ~(nuint)1;
}
