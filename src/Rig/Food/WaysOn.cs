using Rig.Playing;

[assembly: WayOn("FoodLesson/Accept")]

// In the lesson the way out opens when the toast is eaten.
[assembly: WayOn("CloseFood")]
[assembly: WayOn("Toast/Eat")]
[assembly: WayOn("Toast/Buy")]
