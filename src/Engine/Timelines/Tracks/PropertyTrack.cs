/*
 * Animates one member of one component from keys written as text. CreateMixer finds the component
 * and member by name and builds a Driver for the member's exact type. The Driver parses all keys
 * and emits a small setter up front, so that Evaluate only has to find the two keys around the
 * time, mix them and write the result. It remembers the last value it wrote and skips frames in
 * which nothing changed.
 */
using System.Reflection;
using System.Reflection.Emit;
using Engine.Tweening;

namespace Engine.Timelines.Tracks;

/// <summary>Keys one authored member of a component. Numbers, vectors, angles and colours glide from key to key; all else steps.</summary>
public sealed class PropertyTrack : CueTrack<PropertyTrack.Key>
{
    /// <summary>"Component.Member", or only the member's name when no other component of the object has one like it.</summary>
    public string Field { get; set; } = "";

    /// <summary>For keys that name none.</summary>
    public Ease Ease { get; set; }

    /// <summary>After the last key, begins again with the first.</summary>
    public bool Repeats { get; set; }

    protected internal override TrackMixer? CreateMixer(Staging stage)
    {
        // "Lamp.Colour" splits into a type and a member. Text with no dot, or with more than one,
        // is taken whole as the member's name and matches components of any type.
        var (typeName, name) = Field.Split('.') is [var before, var after] ? (before, after) : (null, Field);
        // Objects are looked up as of the first listed key's time. The first component with such a
        // member is taken; when none has one, the default tuple leaves member null.
        var (component, member) = stage.Named(Of, Cues.FirstOrDefault()?.At ?? 0f)
            .SelectMany(item => item.Components)
            .Where(component => typeName is null || component.GetType().Name == typeName)
            .Select(component => (component, Member: AuthoredShape.Of(component.GetType()).Find(name)))
            .FirstOrDefault(found => found.Member is not null);
        // The Driver reads its first and last key without a check, so a track without keys must
        // not get past here.
        if (member is null || Cues.Count == 0)
        {
            stage.Report(member is null ? $"There is no \"{Of}\" with a field {Field}." : $"The track of {Field} has no keys.");
            return null;
        }

        // DoNotWrapExceptions lets a FormatException from a badly written key come out as itself
        // and not inside a TargetInvocationException.
        const BindingFlags Flags = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DoNotWrapExceptions;
        return (TrackMixer?)Activator.CreateInstance(
            typeof(Driver<>).MakeGenericType(member.Type), Flags, null, [this, component, member], null);
    }

    public sealed class Key : Cue
    {
        /// <summary>Written as the member itself would be.</summary>
        public string Value { get; set; } = "";

        /// <summary>Of the way from the key before.</summary>
        public Ease? Ease { get; set; }
    }

    private sealed class Driver<T> : TrackMixer
    {
        private readonly PropertyTrack _track;
        private readonly Component _component;
        private readonly Key[] _keys;
        private readonly T[] _values;
        /// <summary>
        /// The keys of a rotation as Euler angles, empty for other types. Mixing angles keeps whole
        /// turns: from 0 to 360 goes once round, though both ends are the same rotation.
        /// </summary>
        private readonly Vector3[] _angles;
        private readonly Action<Component, T> _write;
        private T _written;

        public Driver(PropertyTrack track, Component component, AuthoredMember member)
        {
            _track = track;
            _component = component;
            _keys = track.Sorted<Key>();
            _write = WriterOf(member);
            _values = Array.ConvertAll(_keys, key => Read(key.Value));
            _angles = typeof(T) == typeof(Quaternion) ? Array.ConvertAll(_keys, key => ValueText.Parse<Vector3>(key.Value)) : [];
            // Counts as written from the start, so a frame that yields the first key's value
            // writes it only if the frame jumped.
            _written = _values[0];
        }

        protected internal override void Evaluate(in TimelineFrame frame)
        {
            var (first, last) = (_keys[0].At, _keys[^1].At);
            // With keys at 1 and 3, time 6 becomes 1 + 5 % 2 = 2. The conditions rule out a zero
            // period and a negative remainder. Overtime is added, so the cycle runs on while time
            // is held. Time 3 itself already gives the first key again.
            var time = _track.Repeats && last > first && frame.Time >= first
                ? first + ((frame.Time + frame.Overtime - first) % (last - first))
                : frame.Time;
            var from = 0;
            // Stops at the last key that has been reached; of several keys at the same time, that
            // is the last one. Before the first key it stays 0.
            while (from + 1 < _keys.Length && _keys[from + 1].At <= time)
            {
                from++;
            }

            // Past the last key both indices are the same, so any fraction gives that key's value.
            var to = Math.Min(from + 1, _keys.Length - 1);
            // The ease belongs to the key being approached, not to the one being left.
            var value = Between(from, to, (_keys[to].Ease ?? _track.Ease).At(Maths.InverseLerp(_keys[from].At, _keys[to].At, (float)time)));
            if (_component != null && (frame.Jumped || !EqualityComparer<T>.Default.Equals(value, _written)))
            {
                _written = value;
                _write(_component, value);
                // Comes after the write, so the component reacts to the new value.
                _component.Run(static component => component.OnFieldsDriven());
            }
        }

        // Null only where T takes it.
        private static T Read(string text) => typeof(T).IsAssignableTo(typeof(Asset))
            ? (T)(object?)(text is "none" ? null : Assets.Load(text, typeof(T)).Alive()
                ?? throw new FormatException($"There is no {typeof(T).Name} at \"{text}\"."))!
            : (T)ValueText.Parse(typeof(T), text)!;

        // Reflection would box every value in every frame.
        private static Action<Component, T> WriterOf(AuthoredMember member)
        {
            // Skipping visibility checks lets the setter reach members that aren't public.
            var method = new DynamicMethod(member.Name, null, [typeof(Component), typeof(T)], restrictedSkipVisibility: true);
            var code = method.GetILGenerator();
            code.Emit(OpCodes.Ldarg_0);
            code.Emit(OpCodes.Castclass, member.Info.DeclaringType!); // Members are declared by types.
            code.Emit(OpCodes.Ldarg_1);
            if (member.Info is PropertyInfo { SetMethod: { } setter })
            {
                // A virtual call, so an overriding setter in a derived component is the one that
                // runs.
                code.Emit(OpCodes.Callvirt, setter);
            }
            else
            {
                // A property without a setter isn't a FieldInfo and throws here, while the Driver
                // is being built and not during playback.
                code.Emit(OpCodes.Stfld, member.Info as FieldInfo ?? throw new FormatException($"{member.Name} can't be written."));
            }

            code.Emit(OpCodes.Ret);
            return method.CreateDelegate<Action<Component, T>>();
        }

        /// <summary>
        /// Reinterprets the bits without boxing. It holds only where TValue and T are the same
        /// type, which the array patterns in Between establish before they call it.
        /// </summary>
        private static T As<TValue>(TValue value) => System.Runtime.CompilerServices.Unsafe.As<TValue, T>(ref value);

        /// <summary>
        /// The test on int is needed because the runtime lets an array of an int-based enum pass as
        /// int[]; without it, enums would glide through values in between instead of stepping. Ints
        /// are mixed as doubles, which hold each int exactly, and then rounded: from 0 to 10 at
        /// 0.26 gives 3. Types without a case keep the earlier key's value until the next key is
        /// reached.
        /// </summary>
        private T Between(int from, int to, float t) => _values switch
        {
            float[] keys => As(float.Lerp(keys[from], keys[to], t)),
            double[] keys => As(double.Lerp(keys[from], keys[to], t)),
            int[] keys when typeof(T) == typeof(int) => As(Maths.Round(double.Lerp(keys[from], keys[to], t))),
            Vector2[] keys => As(Vector2.Lerp(keys[from], keys[to], t)),
            Vector3[] keys => As(Vector3.Lerp(keys[from], keys[to], t)),
            Vector4[] keys => As(Vector4.Lerp(keys[from], keys[to], t)),
            Colour[] keys => As(Colour.Lerp(keys[from], keys[to], t)),
            Rect[] keys => As(Rect.Lerp(keys[from], keys[to], t)),
            Quaternion[] => As(Rotations.Euler(Vector3.Lerp(_angles[from], _angles[to], t))),
            _ => _values[from],
        };
    }
}
