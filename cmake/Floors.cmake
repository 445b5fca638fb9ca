# The rooms of src/, from the bottom up. Each may know those before it and none behind it: the build stops when one does.
set(below engine content save rules)
set(screens ui services shell shop story island events hunt settings garden tutorial game scenes)

# What the game consists of, and its rules, know no screens: what they want shown they ask for in rules/Show.h, and the rooms
# above answer. Tools, and the tests of these three rooms, do without any.
file(GLOB_RECURSE ruleFiles CONFIGURE_DEPENDS src/content/*.cpp src/rules/*.cpp src/save/*.cpp)
add_library(rules OBJECT ${ruleFiles})
target_link_libraries(rules PUBLIC engine)

# Each room of screens is a library that links those below it.
set(lower engine)
foreach(room ${screens})
    file(GLOB_RECURSE roomFiles CONFIGURE_DEPENDS src/${room}/*.cpp)
    add_library(${room} STATIC ${roomFiles})
    target_link_libraries(${room} PUBLIC ${lower})
    set(lower ${room})
endforeach()
target_sources(ui PRIVATE $<TARGET_OBJECTS:rules>)

file(GLOB_RECURSE code CONFIGURE_DEPENDS src/*.cpp src/*.h)
add_custom_command(OUTPUT floors.txt
    COMMAND /usr/bin/python3 tools/floors.py ${below} ${screens} app > ${CMAKE_BINARY_DIR}/floors.txt
    DEPENDS tools/floors.py ${code} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMENT "Looking whether a room knows one above it" VERBATIM)
add_custom_target(floors ALL DEPENDS floors.txt)
