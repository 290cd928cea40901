"""Fathers of B Wing, and who whispers in the clinic."""
from kit.catalogue import person

person("baker", tone="#e3ac8a", hair="#b98a55", style="curls", outfit="prison")
person("vet", tone="#c98f6c", hair="#26201d", style="side_part", tired=True, outfit="prison")
person("old_inmate", tone="#8a5a3e", hair="#cfc9bf", style="buzz", outfit="prison")
person("sixth_student", sex="f", tone="#e8b99a", hair="#8a4a2f", style="long", outfit="doctor")
person("student", tone="#a9714f", hair="#1f1a18", style="fade", tired=True, outfit="doctor")
