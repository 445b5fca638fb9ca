# How ./play and ./check build, in a small copy of the game's folder without code and pictures.
set -e
place=$(mktemp -d)
trap 'wait; rm -rf "$place"' EXIT
mkdir -p "$place"/here/{assets,cmake,tools}
cp CMakePresets.json "$place/here"
cp cmake/Assets.cmake "$place/here/cmake"
cp tools/setup.sh "$place/here/tools"
touch "$place/here/packages.txt"
printf 'cmake_minimum_required(VERSION 3.25)\nproject(Game NONE)\n' | tee "$place/here/assets/CMakeLists.txt" >"$place/here/CMakeLists.txt"
cat >>"$place/here/CMakeLists.txt" <<'END'
add_custom_target(content COMMAND mkdir alone COMMAND sleep 0.3 COMMAND rmdir alone)
include(cmake/Assets.cmake)
END
build_in() { (source "$place/$1/tools/setup.sh" && build test content); }

# Twice at once: the first time takes minutes, and somebody may think that nothing happens.
build_in here &
build_in here
wait $!

# Elsewhere: people rename the folder, or carry it to another computer.
mv "$place/here" "$place/there"
build_in there

# Tools from elsewhere come first on the path.
ln -s /bin/false "$place/cmake"
PATH=$place:$PATH build_in there

# Packages come, though one of their sources is gone, and without a question that nobody would see.
echo missing >"$place/there/packages.txt"
(id() { echo 0; }; apt-get() { [ "$1" = install ] && ! read -r; }; source "$place/there/tools/setup.sh") <<<"answer"
